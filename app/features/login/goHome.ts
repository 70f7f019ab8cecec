import { whileLoggedIn } from '../../core/account/loginSignal'
import { StorageManager } from '../../core/account/StorageManager'
import { pushOffAllNamed } from '../../core/pages/navigator'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { domains } from '../../core/requests/domains'
import { QLYNetwork } from '../../core/requests/QLYNetwork'
import { report } from '../../core/running/errorReports'
import { store } from '../../platform/store'
import { wait } from '../../platform/wait'
import { any } from '../../records/mapping'
import type { UserLoginEntity } from '../../records/user'

const maxWaitMs = 2000

/** Opens the app for a user who has just logged in. */
export async function goHome(user: UserLoginEntity) {
  // Loads the stored data if that has failed at the start of the app. Otherwise the login could not be stored.
  if (!store.isRead()) await store.open().catch(report)
  await StorageManager.setUserDetails(user)
  await whileLoggedIn(domains.refresh())
  if (StorageManager.isLoggedIn) {
    void QLYNetwork.request(any, '/appapi/device/onlineMsg', { method: 'post' })
    await whileLoggedIn(loadPermissions())
  }
  pushOffAllNamed('/')
}

/** Loads the permissions before the app opens, because otherwise its tabs would change under the user's finger. */
async function loadPermissions() {
  const timeout = wait(maxWaitMs)
  await Promise.race([CommonRequest.getPermissionList(), timeout])
}
