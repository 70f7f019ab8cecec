import { navigator } from '../../core/pages/navigator'
import { type PermissionKind, permissions } from '../../platform/permissions'
import { PermissionBanner } from './PermissionBanner'

/** The phone's permission for each type, and why the app needs it. */
const explanations = {
  photo: { permission: 'storage', title: '相册权限说明：', message: '用于用户认证，上传头像，咨询等场景' },
  storage: { permission: 'storage', title: '存储权限说明：', message: '用于访问手机存储目录' },
  camera: { permission: 'camera', title: '相机权限说明：', message: '用于用户认证，上传头像，咨询，拍照，录制视频等场景' },
  location: { permission: 'location', title: '位置权限说明：', message: '用于获取用户位置进行认证' },
  microphone: { permission: 'microphone', title: '麦克风/存储权限说明：', message: '用于录制上传以及存储音频进行法务咨询' },
} as const satisfies Record<string, { permission: PermissionKind; title: string; message: string }>
export type QLYPermissionType = keyof typeof explanations

export const permissionOf = (type: QLYPermissionType): PermissionKind => explanations[type].permission
export const isGranted = (status: string) => status === 'granted' || status === 'limited'

/**
 * Explains at the top of the screen why the phone is about to ask for a permission, unless it is already granted. Resolves to a
 * function that hides the explanation.
 */
export async function showPermissionDialog(type: QLYPermissionType): Promise<() => void> {
  if (isGranted(await permissions.status(permissionOf(type)))) return () => {}
  const { title, message } = explanations[type]
  const close = () => {
    if (navigator.banner?.view === view) navigator.banner = null
  }
  const view = <PermissionBanner key={type} title={title} message={message} onLeave={close} />
  navigator.banner = { view, close }
  return close
}
