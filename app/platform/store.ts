import { openDatabase, settled } from './database'
import { makeSealingKey, seal, unseal } from './sealing'

export type StoredValue = string | boolean | number

let values: Record<string, StoredValue> = {}
let database: IDBDatabase | undefined
let key: CryptoKey | undefined
let writing: Promise<void> | undefined
let changed = false

function request<T>(make: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  return settled(make(database!.transaction('store', 'readwrite').objectStore('store')))
}

/** Made for the first thing that is kept. */
async function makeKey(): Promise<CryptoKey | undefined> {
  const made = await makeSealingKey()
  if (made) await request((store) => store.put(made, 'key'))
  return made
}

/** Writes follow each other; what changes during one goes with the next. One that fails, on a full phone say, is made up for by the next. */
async function write() {
  try {
    while (changed) {
      changed = false
      key ??= await makeKey()
      const sealed = await seal({ ...values }, key)
      await request((store) => store.put(sealed, 'values'))
    }
  } catch (error) {
    reportError(error)
  } finally {
    writing = undefined
  }
}

function save(): Promise<void> {
  changed = true
  writing ??= write()
  return writing
}

/** Texts, truth values and whole numbers that outlive the app. All are in memory once the store is open. */
export const store = {
  async open() {
    await writing
    database ??= await openDatabase('quillory', 'store')
    const [known, stored] = await Promise.all([request((store) => store.get('key')), request((store) => store.get('values'))])
    key = known
    values = stored ? await unseal<typeof values>(stored, key).catch(() => ({})) : {}
  },
  names: () => Object.keys(values),
  get: (name: string): StoredValue | null => values[name] ?? null,
  set(name: string, value: StoredValue) {
    values[name] = value
    return save()
  },
  remove(name: string) {
    delete values[name]
    return save()
  },
  clear() {
    values = {}
    return save()
  },
}
