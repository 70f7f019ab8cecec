import { createSharedOpener, openDatabase, reportStorageError, requestResult, retryIfAborted, whenCommitted } from '../../database'
import { createEncryptionKey, decrypt, encrypt } from '../../encryption'

type Key = [userID: string, name: string]

interface Change {
  key: Key
  value: unknown
}

const encryptionKeyID = 'key'

async function open(onClosed: () => void) {
  const database = await openDatabase('chat', ['records', 'keys'], onClosed)
  const newKey = await createEncryptionKey()
  const keys = database.transaction('keys', 'readwrite').objectStore('keys')
  // Another window may have stored a key meanwhile. The first one stored is used.
  const storedKey: CryptoKey | undefined = await requestResult(keys.get(encryptionKeyID))
  if (!storedKey && newKey) await requestResult(keys.put(newKey, encryptionKeyID))
  return { database, key: storedKey ?? newKey }
}

/** The records of all accounts by name, encrypted if the browser allows it. Without a database, nothing is stored. */
class PhoneStore {
  /** Rejects if the database can't be opened. */
  readonly open = createSharedOpener(open)
  private changes = new Map<string, Change>()
  private pendingWrite: Promise<void> | undefined

  /** The records whose names are between `from` and `to`, both included. */
  read = <T>(userID: string, from: string, to: string): Promise<T[]> =>
    this.query(async (records, key) => {
      const encryptedRecords = await requestResult(records.getAll(IDBKeyRange.bound([userID, from], [userID, to])))
      const decryptedRecords = await Promise.all(encryptedRecords.map((record) => decrypt<{ value: T }>(record, key).catch(() => null)))
      return decryptedRecords.flatMap((record) => (record ? [record.value] : []))
    })

  /** The keys of the records of all accounts. */
  keys = (): Promise<Key[]> => this.query(async (records) => (await requestResult(records.getAllKeys())) as Key[])

  /** Saves asynchronously, so later changes to `value` may be included. Without a value, the record is removed. */
  set(userID: string, name: string, value: unknown) {
    if (!globalThis.indexedDB) return
    this.changes.set(`${userID}/${name}`, { key: [userID, name], value })
    this.pendingWrite ??= this.write().finally(() => {
      this.pendingWrite = undefined
    })
  }

  /** Removes all records of all accounts. */
  async clear() {
    if (!globalThis.indexedDB) return
    await this.pendingWrite
    this.changes.clear()
    const { database } = await this.open()
    await requestResult(database.transaction('records', 'readwrite').objectStore('records').clear())
  }

  private async query<T>(run: (records: IDBObjectStore, key?: CryptoKey) => Promise<T[]>): Promise<T[]> {
    if (!globalThis.indexedDB) return []
    await this.pendingWrite
    try {
      const { database, key } = await this.open()
      return await run(database.transaction('records').objectStore('records'), key)
    } catch (error) {
      reportStorageError(error)
      return []
    }
  }

  private async write() {
    while (this.changes.size) {
      const { changes } = this
      this.changes = new Map()
      if (await this.tryToPut([...changes.values()])) continue
      // The phone may be full: save the smallest records first, one by one, so that a large one does not block the others.
      const sizeOf = ({ value }: Change) => JSON.stringify(value)?.length ?? 0
      for (const [name, change] of [...changes].sort(([, a], [, b]) => sizeOf(a) - sizeOf(b))) {
        if (changes.size === 1 || !(await this.tryToPut([change]))) break
        changes.delete(name)
      }
      const hasNewerChanges = this.changes.size > 0
      // Changes that could not be saved are retried with the next change, unless newer values have replaced them.
      this.changes = new Map([...changes, ...this.changes])
      if (!hasNewerChanges) return
    }
  }

  private async tryToPut(changes: Change[]): Promise<boolean> {
    try {
      await retryIfAborted(() => this.put(changes))
      return true
    } catch (error) {
      reportStorageError(error)
      return false
    }
  }

  private async put(changes: Change[]) {
    const { database, key: encryptionKey } = await this.open()
    const encryptedRecords = await Promise.all(changes.map(({ value }) => value !== undefined && encrypt({ value }, encryptionKey)))
    const transaction = database.transaction('records', 'readwrite', { durability: 'relaxed' })
    const records = transaction.objectStore('records')
    for (const [index, { key }] of changes.entries()) {
      if (encryptedRecords[index]) records.put(encryptedRecords[index], key)
      else records.delete(key)
    }
    await whenCommitted(transaction)
  }
}
export const phoneStore = new PhoneStore()
