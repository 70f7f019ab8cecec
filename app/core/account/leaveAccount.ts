import { closeScreens } from '../../platform/screens/closeScreens'
import { pushOffAllNamed } from '../pages/navigator'
import { forgetPlaces } from '../running/places'
import { forgetAccount, isSigningOut } from './accountStore'
import { StorageManager } from './StorageManager'

/** The login is lost. What the user has written waits for them until somebody else logs in, unless they were signing out. */
export function leaveAccount() {
  closeScreens()
  pushOffAllNamed('/login')
  void forgetPlaces() // else the files that were open there would count as still needed
  StorageManager.clearUserDetails()
  if (isSigningOut.get()) forgetAccount()
}

/** The user has signed out, or the account is gone: nothing of it stays on this phone. */
export function endAccount() {
  isSigningOut.set(true)
  leaveAccount()
}
