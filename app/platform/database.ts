import { Signal } from './signal'

/** The browser can leave this unanswered for good. The app then goes on without what was kept. */
const patienceMs = 5000

/** What should outlive the app does not: the phone's storage is full, refused or out of order. */
export const storageFailed = new Signal()

export function reportStorageError(error: unknown) {
  reportError(error)
  storageFailed.fire()
}

/** The result of a request to the browser's database. */
export function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

/** All that the transaction writes lies on the phone. A full one refuses only at this point. */
export function committed(transaction: IDBTransaction): Promise<void> {
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
  })
}

/** `onCut`: the browser has closed the database, when the user clears its data say. It can be opened anew. */
export async function openDatabase(name: string, stores: string[], onCut: () => void): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => {
    for (const store of stores) opening.result.createObjectStore(store)
  }
  const impatience = new Promise<never>((_resolve, reject) => {
    setTimeout(() => reject(new Error(`The database ${name} does not open`)), patienceMs)
  })
  const database = await Promise.race([settled(opening), impatience])
  database.onclose = onCut
  database.onversionchange = () => {
    database.close()
    onCut()
  }
  return database
}
