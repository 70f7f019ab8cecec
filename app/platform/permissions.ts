import { stopStream } from './recorder/startRecording'
import { openSheet, sheetButton, sheetText } from './screens/openSheet'

export type PermissionKind = 'camera' | 'location' | 'microphone' | 'photos' | 'storage' | 'notification' | 'videos'
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'permanentlyDenied' | 'restricted'

/** With "denied" the user can still be asked. After a refusal, browsers never ask again: "permanentlyDenied". */
const statusByState: Record<PermissionState | NotificationPermission, PermissionStatus> = {
  granted: 'granted',
  prompt: 'denied',
  default: 'denied',
  denied: 'permanentlyDenied',
}

const browserNames = { camera: 'camera', location: 'geolocation', microphone: 'microphone', notification: 'notifications' }
const needsPermission = (kind: PermissionKind): kind is keyof typeof browserNames => kind in browserNames

/** Makes the browser ask for a permission. For the camera, the microphone and the location, only using them does so. */
const requestAccess = {
  camera: () => openDevice({ video: true }),
  microphone: () => openDevice({ audio: true }),
  location: () => new Promise<unknown>((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 10_000 })),
  async notification() {
    if ((await Notification.requestPermission()) !== 'granted') throw new Error('Refused')
  },
}

/** Permissions that were granted since the app started. Some browsers still report "prompt" for them. */
const grantedKinds = new Set<PermissionKind>()

async function openDevice(constraints: MediaStreamConstraints) {
  stopStream(await navigator.mediaDevices.getUserMedia(constraints))
}

export const permissions = {
  async status(kind: PermissionKind): Promise<PermissionStatus> {
    if (!needsPermission(kind)) return 'granted' // files need no permission: the app has its own, and the user chooses others
    const { state } = await navigator.permissions.query({ name: browserNames[kind] as PermissionName })
    return state === 'prompt' && grantedKinds.has(kind) ? 'granted' : statusByState[state]
  },

  async request(kind: PermissionKind): Promise<PermissionStatus> {
    const status = await permissions.status(kind)
    if (!needsPermission(kind) || status !== 'denied') return status
    try {
      await requestAccess[kind]()
      grantedKinds.add(kind)
      return 'granted'
    } catch (error) {
      const isMissing = (error as Error).name === 'NotFoundError' // a phone may lack a camera
      return isMissing ? 'restricted' : permissions.status(kind)
    }
  },

  /** Explains how to open the browser's settings, because a page can't open them. */
  async openAppSettings() {
    const text = '请点按浏览器地址栏左侧的图标，进入“权限”；从桌面打开的应用，请长按应用图标，进入“应用信息 - 权限”，再允许所需的权限。'
    await openSheet('权限设置', sheetText(text), sheetButton('知道了', 'ok')).closed
  },
}
