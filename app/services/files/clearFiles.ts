import { reaction } from 'mobx'
import { isMentioned } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd } from '../../core/events'
import { report } from '../../core/running/errorReports'
import { chat } from '../../platform/chat'
import { clearDisk } from '../../platform/files/tidy'
import { BigFiles } from './BigFiles'

/** What was only looked at or downloaded. What the user has written waits for them, with every file that it needs. */
async function clearSeen() {
  await BigFiles.forgetAll()
  const isUnsent = await chat.unsentNeeds()
  await clearDisk((path) => isUnsent(path) || isMentioned(path))
}

/** Whoever finds this phone reads nothing of a user who is not logged in, and the next account finds nothing of the one before. */
export function clearFilesWithLogin() {
  AccountEnd.on(() => void clearDisk().catch(report))
  reaction(
    () => StorageManager.isLoggedIn,
    (isLoggedIn) => void (isLoggedIn || clearSeen().catch(report)),
    { fireImmediately: true },
  )
}
