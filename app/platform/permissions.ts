import { switchOff } from './recorder/record'
import { openSheet, sheetButton, sheetText } from './screens/openSheet'

export type PermissionKind = 'camera' | 'location' | 'microphone' | 'photos' | 'storage' | 'notification' | 'videos'
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'permanentlyDenied' | 'restricted'

/** "denied" can still be asked for; a browser that has been told no never asks again by itself. */
const answers: Record<PermissionState | NotificationPermission, PermissionStatus> = {
  granted: 'granted',
  prompt: 'denied',
  default: 'denied',
  denied: 'permanentlyDenied',
}

const browserNames = { camera: 'camera', location: 'geolocation', microphone: 'microphone', notification: 'notifications' }
const isAsked = (kind: PermissionKind): kind is keyof typeof browserNames => kind in browserNames

/** The browser asks when the thing itself is used. */
const uses = {
  camera: () => useDevice({ video: true }),
  microphone: () => useDevice({ audio: true }),
  location: () => new Promise<unknown>((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 10_000 })),
  async notification() {
    if ((await Notification.requestPermission()) !== 'granted') throw new Error('Refused')
  },
}

/** Some browsers go on saying "prompt", and ask each time. What has been given counts as long as the app runs. */
const given = new Set<PermissionKind>()

async function useDevice(wanted: MediaStreamConstraints) {
  switchOff(await navigator.mediaDevices.getUserMedia(wanted))
}

export const permissions = {
  async status(kind: PermissionKind): Promise<PermissionStatus> {
    if (!isAsked(kind)) return 'granted' // the app's own disk, and what the user picks
    const { state } = await navigator.permissions.query({ name: browserNames[kind] as PermissionName })
    return state === 'prompt' && given.has(kind) ? 'granted' : answers[state]
  },

  async request(kind: PermissionKind): Promise<PermissionStatus> {
    const status = await permissions.status(kind)
    if (!isAsked(kind) || status !== 'denied') return status
    try {
      await uses[kind]()
      given.add(kind)
      return 'granted'
    } catch (error) {
      const isMissing = (error as Error).name === 'NotFoundError' // a phone may lack a camera
      return isMissing ? 'restricted' : permissions.status(kind)
    }
  },

  /** No page can open the browser's settings; this says where they are. */
  async openAppSettings() {
    const text = '请点按浏览器地址栏左侧的图标，进入“权限”；从桌面打开的应用，请长按应用图标，进入“应用信息 - 权限”，再允许所需的权限。'
    await openSheet('权限设置', sheetText(text), sheetButton('知道了', 'ok')).closed
  },
}
