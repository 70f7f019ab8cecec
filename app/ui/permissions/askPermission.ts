import { permissionPrompt } from '../../core/running/permissionPrompt'
import { permissions } from '../../platform/permissions'
import { showSelectDialogNew } from '../dialogs/showSelectDialogNew'
import { isGiven, permissionOf, type QLYPermissionType, showPermissionDialog } from './showPermissionDialog'

/** What is said after a refusal, beside the way to the phone's settings. */
const refusals: Record<QLYPermissionType, { title: string; text: string }> = {
  photo: { title: '访问相册', text: '还未开启存储权限，是否开启存储权限？' },
  storage: { title: '文件访问', text: '还未开启存储访问权限，是否开启存储访问权限？' },
  camera: { title: '访问相机', text: '还未开启相机访问权限，是否开启相机访问权限？' },
  location: { title: '位置权限', text: '还未开启位置权限，是否开启位置权限？' },
  microphone: { title: '录制语音', text: '还未开启麦克风权限，是否开启麦克风权限？' },
}

interface AskOptions {
  /** Says first why the app needs it. */
  explains?: boolean
  /** In place of the usual words after a refusal. */
  refusal?: { title: string; text: string }
}

/**
 * Asks for what the phone guards, and answers whether the app may go on: `if (await askPermission('camera')) …`. After a
 * refusal the user is offered the phone's settings.
 */
export async function askPermission(
  type: QLYPermissionType,
  { explains = true, refusal = refusals[type] }: AskOptions = {},
): Promise<boolean> {
  const closeExplanation = explains ? await showPermissionDialog(type) : () => {}
  const status = await permissionPrompt.during(permissions.request(permissionOf(type))).finally(closeExplanation)
  if (isGiven(status)) return true
  void offerSettings(refusal)
  return false
}

async function offerSettings({ title, text }: { title: string; text: string }) {
  const goes = await showSelectDialogNew(text, { title, cancelText: '以后再说', sureText: '去开启' })
  if (goes) await permissions.openAppSettings()
}
