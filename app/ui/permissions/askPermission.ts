import { permissionPrompt } from '../../core/running/permissionPrompt'
import { permissions } from '../../platform/permissions'
import { showSelectDialogNew } from '../dialogs/showSelectDialogNew'
import { isGranted, permissionOf, type QLYPermissionType, showPermissionDialog } from './showPermissionDialog'

/** Texts of the dialog that offers the phone's settings after a refusal. */
const refusals: Record<QLYPermissionType, { title: string; text: string }> = {
  photo: { title: '访问相册', text: '还未开启存储权限，是否开启存储权限？' },
  storage: { title: '文件访问', text: '还未开启存储访问权限，是否开启存储访问权限？' },
  camera: { title: '访问相机', text: '还未开启相机访问权限，是否开启相机访问权限？' },
  location: { title: '位置权限', text: '还未开启位置权限，是否开启位置权限？' },
  microphone: { title: '录制语音', text: '还未开启麦克风权限，是否开启麦克风权限？' },
}

interface AskOptions {
  /** Whether to explain first why the app needs the permission. */
  explains?: boolean
  /** Replaces the usual text after a refusal. */
  refusal?: { title: string; text: string }
}

/**
 * Asks for a permission of the phone, and resolves to whether it is granted: `if (await askPermission('camera')) …`. After a
 * refusal, the user is offered the phone's settings.
 */
export async function askPermission(
  type: QLYPermissionType,
  { explains = true, refusal = refusals[type] }: AskOptions = {},
): Promise<boolean> {
  const closeExplanation = explains ? await showPermissionDialog(type) : () => {}
  const status = await permissionPrompt.during(permissions.request(permissionOf(type))).finally(closeExplanation)
  if (isGranted(status)) return true
  void offerSettings(refusal)
  return false
}

async function offerSettings({ title, text }: { title: string; text: string }) {
  const isAccepted = await showSelectDialogNew(text, { title, cancelText: '以后再说', sureText: '去开启' })
  if (isAccepted) await permissions.openAppSettings()
}
