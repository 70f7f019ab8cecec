import { createSharedOpener, openDatabase, reportStorageError, requestResult, retryIfAborted, whenCommitted } from './database'
import { createEncryptionKey, decrypt, encrypt } from './encryption'

export type StoredValue = string | boolean | number

let values: Record<string, StoredValue> = {}
/** Whether the stored values are loaded. Nothing is written before that, or after `handOver`. */
let isRead = false
let isHandedOver = false
let key: CryptoKey | undefined
let pendingWrite: Promise<void> | undefined
/** Writes wait for this, so that they don't overwrite values that are not loaded yet. */
let pendingRead: Promise<void> | undefined
let hasChanges = false
/** Changes since the last write. The value is null if it was removed. */
const unwritten = new Map<string, StoredValue | null>()

/** Long, because slow phones need time, and without these values the user would be logged out. */
const openTimeoutMs = 20_000

/** If the browser closes the database, all values are written again, because it may have deleted them. */
const database = createSharedOpener((onClosed) => {
  const saveAgain = () => {
    onClosed()
    if (isRead) void save()
  }
  return openDatabase('quillory', ['store'], saveAgain, openTimeoutMs)
})
void database() // opened early, because opening takes a moment

/** Writes run one after the other. Each stores all values, so the next one makes up for a failed one. */
async function write() {
  try {
    await pendingRead
    while (hasChanges) {
      hasChanges = false
      const writtenChanges = [...unwritten]
      key ??= await createEncryptionKey()
      const keyOfWrite = key // `key` changes if the store is opened again meanwhile
      const encryptedValues = await encrypt({ ...values }, keyOfWrite)
      if (isHandedOver) return
      if (!isRead) throw new Error('The store is not open')
      await retryIfAborted(async () => {
        const transaction = (await database()).transaction('store', 'readwrite')
        const store = transaction.objectStore('store')
        store.put(keyOfWrite, 'key')
        store.put(encryptedValues, 'values')
        await whenCommitted(transaction)
      })
      for (const [name, value] of writtenChanges) if (unwritten.get(name) === value) unwritten.delete(name)
    }
  } catch (error) {
    reportStorageError(error)
  } finally {
    pendingWrite = undefined
  }
}

async function read() {
  const objectStore = (await database()).transaction('store').objectStore('store')
  const [storedKey, storedValues] = await Promise.all([requestResult(objectStore.get('key')), requestResult(objectStore.get('values'))])
  key = storedKey
  values = storedValues ? await decrypt<typeof values>(storedValues, key).catch(() => ({})) : {}
  for (const [name, value] of unwritten) change(name, value)
  isRead = true
}

function save(): Promise<void> {
  hasChanges = true
  pendingWrite ??= write()
  return pendingWrite
}

function change(name: string, value: StoredValue | null) {
  if (value === null) delete values[name]
  else values[name] = value
  unwritten.set(name, value)
}

/** Small values that are kept when the app closes. All are in memory once the store is open. */
export const store = {
  async open() {
    await pendingWrite
    pendingRead = retryIfAborted(read)
    await pendingRead
  },
  /** Whether the stored values are loaded. Until then, no file may be deleted as unused. */
  isRead: () => isRead,
  names: () => Object.keys(values),
  get: (name: string): StoredValue | null => values[name] ?? null,
  async set(name: string, value: StoredValue) {
    if (values[name] === value && !unwritten.has(name)) return // the value is already stored, so a newer window can read it
    change(name, value)
    return save()
  },
  remove(name: string) {
    change(name, null)
    return save()
  },
  /** Empty if the stored values could not be loaded, or after `handOver`. */
  unwrittenChanges: () => (isRead && !isHandedOver ? [...unwritten] : []),
  /** Stops writing in this window. Returns the changes that a newer window can't have read. */
  handOver() {
    const changes = store.unwrittenChanges()
    isHandedOver = true
    return changes
  },
  /** Applies changes that an older window, or this one before a reload, had not written. */
  takeOver(changes: [string, StoredValue | null][]) {
    for (const [name, value] of changes) change(name, value)
    return save()
  },
}
