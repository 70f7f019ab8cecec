import { committed, keptOpen, openDatabase, reportStorageError, settled, uncut } from './database'
import { makeSealingKey, seal, unseal } from './sealing'

export type StoredValue = string | boolean | number

let values: Record<string, StoredValue> = {}
/** Only who knows what is stored writes: a window that has given way to another one does not. */
let isRead = false
let isGivenAway = false
let key: CryptoKey | undefined
let writing: Promise<void> | undefined
/** Nothing is written before it is known what is stored. */
let reading: Promise<void> | undefined
let changed = false
/** What has changed since it was last written; null for what is gone. */
const unwritten = new Map<string, StoredValue | null>()

/** A weak phone can be slow to say who is logged in. */
const patienceMs = 20_000

/** What the browser drops with the database is written anew. */
const database = keptOpen((onCut) => {
  const saveAnew = () => {
    onCut()
    if (isRead) void save()
  }
  return openDatabase('quillory', ['store'], saveAnew, patienceMs)
})
void database() // the phone takes a moment to answer

/** Writes follow each other; what changes during one goes with the next. One that fails, on a full phone say, is made up for by the next. */
async function write() {
  try {
    await reading
    while (changed) {
      changed = false
      const news = [...unwritten]
      key ??= await makeSealingKey()
      const itsKey = key // the store may be opened anew meanwhile, and hold another one
      const sealed = await seal({ ...values }, itsKey)
      if (isGivenAway) return
      if (!isRead) throw new Error('The store is not open')
      await uncut(async () => {
        const transaction = (await database()).transaction('store', 'readwrite')
        const store = transaction.objectStore('store')
        store.put(itsKey, 'key')
        store.put(sealed, 'values')
        await committed(transaction)
      })
      for (const [name, value] of news) if (unwritten.get(name) === value) unwritten.delete(name)
    }
  } catch (error) {
    reportStorageError(error)
  } finally {
    writing = undefined
  }
}

async function read() {
  const kept = (await database()).transaction('store').objectStore('store')
  const [known, stored] = await Promise.all([settled(kept.get('key')), settled(kept.get('values'))])
  key = known
  values = stored ? await unseal<typeof values>(stored, key).catch(() => ({})) : {}
  for (const [name, value] of unwritten) change(name, value)
  isRead = true
}

function save(): Promise<void> {
  changed = true
  writing ??= write()
  return writing
}

function change(name: string, value: StoredValue | null) {
  if (value === null) delete values[name]
  else values[name] = value
  unwritten.set(name, value)
}

/** Texts, truth values and whole numbers that outlive the app. All are in memory once the store is open. */
export const store = {
  async open() {
    await writing
    reading = uncut(read)
    await reading
  },
  /** What was kept is known. Until then nothing may be deleted as no longer needed. */
  isRead: () => isRead,
  names: () => Object.keys(values),
  get: (name: string): StoredValue | null => values[name] ?? null,
  async set(name: string, value: StoredValue) {
    if (values[name] === value && !unwritten.has(name)) return // written already, and no news for a newer window
    change(name, value)
    return save()
  },
  remove(name: string) {
    change(name, null)
    return save()
  },
  /** Nothing, in a window that has given way to a newer one, or that could not read what is stored. */
  unwritten: () => (isRead && !isGivenAway ? [...unwritten] : []),
  /** Ends the writing here, and gives what a newer window can't have read yet. */
  handOver() {
    const changes = store.unwritten()
    isGivenAway = true
    return changes
  },
  /** Takes over what an older window, or this one before a reload, had not written. */
  takeOver(changes: [string, StoredValue | null][]) {
    for (const [name, value] of changes) change(name, value)
    return save()
  },
  clear() {
    values = {}
    return save()
  },
}
