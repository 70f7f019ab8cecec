export type StoredValue = string | boolean | number

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

let values: Record<string, StoredValue> = {}
let database: IDBDatabase | undefined
let key: CryptoKey | undefined
let writing: Promise<void> | undefined
let changed = false

function request<T>(make: (store: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  return settled(make(database!.transaction('store', 'readwrite').objectStore('store')))
}

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

function openDatabase(): Promise<IDBDatabase> {
  const opening = indexedDB.open('quillory', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore('store')
  return settled(opening)
}

/**
 * Made for the first thing that is kept, and never leaves the browser's own keeping. Without a secure origin there is no
 * cryptography, and values stay as they are.
 */
async function makeKey(): Promise<CryptoKey | undefined> {
  if (!crypto.subtle) return undefined
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await request((store) => store.put(made, 'key'))
  return made
}

async function unseal(stored: Sealed | Record<string, StoredValue> | undefined): Promise<Record<string, StoredValue>> {
  if (!stored) return {}
  if (!(stored.data instanceof ArrayBuffer)) return stored as Record<string, StoredValue>
  const { iv, data } = stored as Sealed
  return JSON.parse(new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key!, data)))
}

async function seal(): Promise<Sealed | Record<string, StoredValue>> {
  key ??= await makeKey()
  if (!key) return { ...values }
  const iv = crypto.getRandomValues(new Uint8Array(12))
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(JSON.stringify(values))) }
}

/** Writes follow each other; what changes during one goes with the next. One that fails, on a full phone say, is made up for by the next. */
async function write() {
  try {
    while (changed) {
      changed = false
      const sealed = await seal()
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
    database ??= await openDatabase()
    const [known, stored] = await Promise.all([request((store) => store.get('key')), request((store) => store.get('values'))])
    key = known
    values = await unseal(stored).catch(() => ({}))
  },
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
