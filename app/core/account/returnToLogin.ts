import { closeScreens } from '../../platform/screens/closeScreens'
import { pushOffAllNamed } from '../pages/navigator'
import { deleteSavedPages } from '../running/openPages'
import { deleteAccountData, isSigningOut } from './accountStore'
import { StorageManager } from './StorageManager'

/** Ends the login and opens the login page. Unsent input is kept for the same user, unless they were signing out. */
export function returnToLogin() {
  closeScreens()
  pushOffAllNamed('/login')
  void deleteSavedPages() // otherwise the files that saved pages need would be kept
  StorageManager.clearUserDetails()
  if (isSigningOut.get()) deleteAccountData()
}

/** Signs out, and deletes everything stored for the account. */
export function completeSignOut() {
  isSigningOut.set(true)
  returnToLogin()
}
