import { committed, keptOpen, openDatabase, reportStorageError, settled, uncut } from '../../database'
import { makeSealingKey, seal, unseal } from '../../sealing'

type Key = [userID: string, name: string]

interface Change {
  key: Key
  value: unknown
}

const sealingKey = 'key'

async function open(onCut: () => void) {
  const database = await openDatabase('chat', ['records', 'keys'], onCut)
  const made = await makeSealingKey()
  const keys = database.transaction('keys', 'readwrite').objectStore('keys')
  // The app may be open twice: the first key made is the key.
  const known: CryptoKey | undefined = await settled(keys.get(sealingKey))
  if (!known && made) await settled(keys.put(made, sealingKey))
  return { database, key: known ?? made }
}

/**
 * What accounts keep on this phone: records by name, sealed, each written on its own. Without a database, or on a full
 * phone, they last as long as the run.
 */
class PhoneStore {
  /** Rejects where the phone does not let it be read. */
  readonly open = keptOpen(open)
  private changes = new Map<string, Change>()
  private writing: Promise<void> | undefined

  /** The records with names from one to another. */
  read = <T>(userID: string, from: string, to: string): Promise<T[]> =>
    this.ask(async (records, key) => {
      const sealed = await settled(records.getAll(IDBKeyRange.bound([userID, from], [userID, to])))
      const found = await Promise.all(sealed.map((record) => unseal<{ value: T }>(record, key).catch(() => null)))
      return found.flatMap((record) => (record ? [record.value] : []))
    })

  /** The names of all records. */
  keys = (): Promise<Key[]> => this.ask(async (records) => (await settled(records.getAllKeys())) as Key[])

  /** Written soon, as it then is. Without a value it is removed. */
  set(userID: string, name: string, value: unknown) {
    if (!globalThis.indexedDB) return
    this.changes.set(`${userID}/${name}`, { key: [userID, name], value })
    this.writing ??= this.write().finally(() => {
      this.writing = undefined
    })
  }

  /** Removes all records of all accounts. */
  async clear() {
    if (!globalThis.indexedDB) return
    await this.writing
    this.changes.clear()
    const { database } = await this.open()
    await settled(database.transaction('records', 'readwrite').objectStore('records').clear())
  }

  private async ask<T>(question: (records: IDBObjectStore, key?: CryptoKey) => Promise<T[]>): Promise<T[]> {
    if (!globalThis.indexedDB) return []
    await this.writing
    try {
      const { database, key } = await this.open()
      return await question(database.transaction('records').objectStore('records'), key)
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
      // On a full phone the smallest go first, one by one, until one does not fit: a large one must not keep out the others.
      const sizeOf = ({ value }: Change) => JSON.stringify(value)?.length ?? 0
      for (const [name, change] of [...changes].sort(([, one], [, other]) => sizeOf(one) - sizeOf(other))) {
        if (changes.size === 1 || !(await this.tryToPut([change]))) break
        changes.delete(name)
      }
      const isNextThere = this.changes.size > 0
      // They go with the next change, unless newer ones have taken their place.
      this.changes = new Map([...changes, ...this.changes])
      if (!isNextThere) return
    }
  }

  private async tryToPut(changes: Change[]): Promise<boolean> {
    try {
      await uncut(() => this.put(changes))
      return true
    } catch (error) {
      reportStorageError(error)
      return false
    }
  }

  private async put(changes: Change[]) {
    const { database, key: sealing } = await this.open()
    const sealed = await Promise.all(changes.map(({ value }) => value !== undefined && seal({ value }, sealing)))
    const transaction = database.transaction('records', 'readwrite', { durability: 'relaxed' })
    const records = transaction.objectStore('records')
    for (const [index, { key }] of changes.entries()) {
      if (sealed[index]) records.put(sealed[index], key)
      else records.delete(key)
    }
    await committed(transaction)
  }
}
export const phoneStore = new PhoneStore()
