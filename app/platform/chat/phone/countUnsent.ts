import { Notebook } from './Notebook'
import type { Change } from './PendingChanges'
import { phoneStore } from './PhoneStore'
import { isOnItsWay, type UnsentMessage } from './Unsent'

async function countOf(userID: string): Promise<number> {
  const notebook = new Notebook(userID)
  const [unsent, changes] = await Promise.all([notebook.readAll<UnsentMessage>('unsent'), notebook.readAll<Change>('changes')])
  return unsent.filter(isOnItsWay).length + changes.filter(({ call }) => call === 'revokeMessage').length
}

/** What the accounts on this phone have written or taken back, and the service has yet to hear. */
export async function countUnsent(): Promise<number> {
  const userIDs = new Set((await phoneStore.keys()).map(([userID]) => userID))
  const counts = await Promise.all([...userIDs].map(countOf))
  return counts.reduce((sum, count) => sum + count, 0)
}
