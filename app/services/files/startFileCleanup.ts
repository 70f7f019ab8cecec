import { reaction } from 'mobx'
import { isInAccountData } from '../../core/account/accountStore'
import { StorageManager } from '../../core/account/StorageManager'
import { AccountEnd } from '../../core/events'
import { report } from '../../core/running/errorReports'
import { chat } from '../../platform/chat'
import { clearDisk, deleteOldTempFiles, type IsNeeded } from '../../platform/files/tempFiles'
import { store } from '../../platform/store'
import { BigFiles } from './BigFiles'

const clearDelayMs = 10_000

/**
 * Resolves to a function that tells whether unsent input or an unsent message needs a file. Rejects if they can't be read, so
 * that nothing is deleted then.
 */
async function loadNeededFileCheck(): Promise<IsNeeded> {
  if (!store.isRead()) throw new Error('What the user has written is not known')
  const isUnsent = await chat.loadUnsentFileCheck()
  return (path) => isUnsent(path) || isInAccountData(path)
}

/** Deletes files that were only viewed or downloaded. */
async function deleteViewedFiles() {
  const isNeeded = await loadNeededFileCheck()
  await BigFiles.forgetAll()
  await clearDisk(isNeeded)
}

/** Deletes old temporary files that are not needed. */
export const deleteUnneededTempFiles = async (beforeMs?: number) => deleteOldTempFiles(await loadNeededFileCheck(), beforeMs)

/**
 * Deletes unneeded files when the user is logged out, and all files when the user signs out or another one logs in, so that
 * nobody else can read them.
 */
export function startFileCleanup() {
  AccountEnd.on(() => void clearDisk().catch(report))
  reaction(
    () => StorageManager.isLoggedIn,
    // `persist()` keeps the browser from deleting the app's files. Some browsers ask the user for permission.
    (isLoggedIn) => void (isLoggedIn ? navigator.storage.persist() : deleteViewedFiles().catch(report)),
    { fireImmediately: true },
  )
  setTimeout(() => void deleteUnneededTempFiles().catch(report), clearDelayMs)
}
