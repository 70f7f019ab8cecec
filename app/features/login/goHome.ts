import { domains } from '../../core/domains'
import { pushOffAllNamed } from '../../core/navigator'
import { QLYNetwork } from '../../core/QLYNetwork'
import { StorageManager } from '../../core/StorageManager'
import { any } from '../../records/mapping'
import type { UserLoginEntity } from '../../records/user'

/** Opens the app for a user who has just logged in. */
export async function goHome(user: UserLoginEntity) {
  await StorageManager.setUserDetails(user)
  await domains.refresh()
  if (StorageManager.isLoggedIn) void QLYNetwork.request(any, '/appapi/device/onlineMsg', { method: 'post' })
  pushOffAllNamed('/')
}
