import { pushOffAllNamed } from './navigator'
import { StorageManager } from './StorageManager'

/** Ends the session on this phone. */
export function leaveAccount() {
  StorageManager.clearUserDetails()
  pushOffAllNamed('/login')
}
