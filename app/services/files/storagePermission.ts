import { permissionPrompt } from '../../core/running/permissionPrompt'
import { permissions } from '../../platform/permissions'

/** Resolves to whether the app may store files. Asks the user if that is still undecided. */
export async function requestStoragePermission(): Promise<boolean> {
  return (await permissionPrompt.during(permissions.request('storage'))) === 'granted'
}
