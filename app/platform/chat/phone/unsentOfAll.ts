import { ChatStorage } from './ChatStorage'
import type { PendingChange } from './PendingChanges'
import { phoneStore } from './PhoneStore'
import { isBeingSent, type UnsentMessage } from './Unsent'

async function listStorages() {
  const userIDs = new Set((await phoneStore.keys()).map(([userID]) => userID))
  return [...userIDs].map((userID) => new ChatStorage(userID))
}

async function countIn(chatStorage: ChatStorage): Promise<number> {
  const [unsent, changes] = await Promise.all([chatStorage.readAll<UnsentMessage>('unsent'), chatStorage.readAll<PendingChange>('changes')])
  const mustBeSentOrRevoked = (message: UnsentMessage) => isBeingSent(message) || message.isDropped
  return unsent.filter(mustBeSentOrRevoked).length + changes.filter(({ call }) => call === 'revokeMessage').length
}

/** The number of messages that wait to be sent or revoked, of all accounts on this phone. */
export async function countUnsent(): Promise<number> {
  const counts = await Promise.all((await listStorages()).map(countIn))
  return counts.reduce((sum, count) => sum + count, 0)
}

/** Resolves to a function that tells whether an unsent message of any account uses a file. Rejects if storage can't be read. */
export async function loadUnsentFileCheck(): Promise<(path: string) => boolean> {
  await phoneStore.open()
  const unsent = await Promise.all((await listStorages()).map((chatStorage) => chatStorage.readAll<UnsentMessage>('unsent')))
  const text = JSON.stringify(unsent)
  return (path) => text.includes(JSON.stringify(path))
}
