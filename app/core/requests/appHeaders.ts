import { StorageManager } from '../account/StorageManager'

/** Set once the push services have answered; the back end reaches this phone by them. */
export const pushIds = { registrationId: '', getuiClientId: '' }

/** A header takes Latin letters alone, and some phones have a Chinese name. */
const inLatin = (value: string) => value.replace(/[^\x20-\x7e]+/g, (part) => encodeURIComponent(part))

/** What names the app, the phone and the user to the back end, and to nobody else. */
export function appHeaders(): Record<string, string> {
  const { userLoginEntity, customUuid, deviceInfoEntity: device, appInfoEntity: build } = StorageManager
  const headers = {
    token: userLoginEntity?.token,
    customUuid,
    ...pushIds,
    imei: device?.imei,
    os: 'android',
    version: build?.version,
    versionCode: build?.versionCode,
    vendor: device?.vendor,
    systemVersion: device?.systemVersion,
    systemModel: device?.systemModel,
    deviceBrand: device?.deviceBrand,
    imVersion: 'tencent',
    appType: 'sale.app',
    appName: 'sale.app',
    appCode: 'sale.app',
  }
  return Object.fromEntries(Object.entries(headers).flatMap(([name, value]) => (value ? [[name, inLatin(value)]] : [])))
}
