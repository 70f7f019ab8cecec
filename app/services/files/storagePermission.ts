import { permissionPrompt } from '../../core/running/permissionPrompt'
import { permissions } from '../../platform/permissions'

/** Whether the app may keep files on the phone; asks the user when that is open. */
export async function isStorageGranted(): Promise<boolean> {
  return (await permissionPrompt.during(permissions.request('storage'))) === 'granted'
}
