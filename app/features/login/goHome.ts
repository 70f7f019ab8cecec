import { whileLoggedIn } from '../../core/account/presentLogin'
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

const longestWaitMs = 2000

/** Opens the app for a user who has just logged in. */
export async function goHome(user: UserLoginEntity) {
  if (!store.isRead()) await store.open().catch(report) // what they have written here must be known first
  await StorageManager.setUserDetails(user)
  await whileLoggedIn(domains.refresh())
  if (StorageManager.isLoggedIn) {
    void QLYNetwork.request(any, '/appapi/device/onlineMsg', { method: 'post' })
    await whileLoggedIn(knowPermissions())
  }
  pushOffAllNamed('/')
}

/** The app then opens with the user's own tabs, in place of changing them under their fingers. */
async function knowPermissions() {
  const patience = wait(longestWaitMs)
  await Promise.race([CommonRequest.getPermissionList(), patience])
}
