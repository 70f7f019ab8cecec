import { StorageManager } from '../account/StorageManager'

/** Device ids of the push services, set once these are registered. */
export const pushServiceIds = { registrationId: '', getuiClientId: '' }

/** Headers must be ASCII, but some device names are Chinese. */
const toAscii = (value: string) => value.replace(/[^\x20-\x7e]+/g, (part) => encodeURIComponent(part))

/** Identifies the app, the phone and the user. Must be sent to the back end's own hosts only. */
export function appHeaders(): Record<string, string> {
  const { userLoginEntity, customUuid, deviceInfoEntity: device, appInfoEntity: appInfo } = StorageManager
  const headers = {
    token: userLoginEntity?.token,
    customUuid,
    ...pushServiceIds,
    imei: device?.imei,
    os: 'android',
    version: appInfo?.version,
    versionCode: appInfo?.versionCode,
    vendor: device?.vendor,
    systemVersion: device?.systemVersion,
    systemModel: device?.systemModel,
    deviceBrand: device?.deviceBrand,
    imVersion: 'tencent',
    appType: 'sale.app',
    appName: 'sale.app',
    appCode: 'sale.app',
  }
  return Object.fromEntries(Object.entries(headers).flatMap(([name, value]) => (value ? [[name, toAscii(value)]] : [])))
}
