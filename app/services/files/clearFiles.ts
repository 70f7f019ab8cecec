import { reaction } from 'mobx'
import { isMentioned } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd } from '../../core/events'
import { report } from '../../core/running/errorReports'
import { chat } from '../../platform/chat'
import { clearDisk, type IsNeeded, tidy } from '../../platform/files/tidy'
import { store } from '../../platform/store'
import { BigFiles } from './BigFiles'

const settledMs = 10_000

/** What the user has written waits for them, with every file that it needs. Rejects where that can't be read: nothing may go then. */
async function neededFiles(): Promise<IsNeeded> {
  if (!store.isRead()) throw new Error('What the user has written is not known')
  const isUnsent = await chat.unsentNeeds()
  return (path) => isUnsent(path) || isMentioned(path)
}

/** What was only looked at or downloaded. */
async function clearSeen() {
  const isNeeded = await neededFiles()
  await BigFiles.forgetAll()
  await clearDisk(isNeeded)
}

/** Temporary files that nothing has needed for long. */
export const clearOld = async (before?: number) => tidy(await neededFiles(), before)

/** Whoever finds this phone reads nothing of a user who is not logged in, and the next account finds nothing of the one before. */
export function clearFiles() {
  AccountEnd.on(() => void clearDisk().catch(report))
  reaction(
    () => StorageManager.isLoggedIn,
    // Without the browser's word it may clear the disk by itself. Some ask the user for it.
    (isLoggedIn) => void (isLoggedIn ? navigator.storage.persist() : clearSeen().catch(report)),
    { fireImmediately: true },
  )
  setTimeout(() => void clearOld().catch(report), settledMs)
}
