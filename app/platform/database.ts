import { Signal } from './signal'
import { startIdleTimeout, wait } from './wait'

/** Fires when data can't be saved or read, because the phone's storage is full, blocked or broken. */
export const storageFailed = new Signal()

export function reportStorageError(error: unknown) {
  reportError(error)
  storageFailed.fire()
}

/** Rejects if the browser closes the database, for example when the user clears its data. Requests may then never end. */
function rejectOnClose<T>(database: IDBDatabase | undefined, answer: Promise<T>): Promise<T> {
  const { promise: cut, reject } = Promise.withResolvers<never>()
  const end = () => reject(new DOMException('', 'AbortError'))
  database?.addEventListener('close', end)
  return Promise.race([answer, cut]).finally(() => database?.removeEventListener('close', end))
}

export function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  const result = new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
  return rejectOnClose(request.transaction?.db, result)
}

/** Resolves when everything in the transaction is stored. If the storage is full, only this fails, not the single writes. */
export function whenCommitted(transaction: IDBTransaction): Promise<void> {
  const end = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
  })
  return rejectOnClose(transaction.db, end)
}

/** Repeats the work if the browser has closed the database meanwhile. */
export async function retryIfAborted<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } catch (error) {
    if (!['AbortError', 'InvalidStateError'].includes((error as Error | null)?.name ?? '')) throw error
    await wait(100)
    return retryIfAborted(work)
  }
}

function openNow(name: string, stores: string[]): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => {
    for (const store of stores) opening.result.createObjectStore(store)
  }
  return requestResult(opening)
}

/**
 * Calls `onCut` when the database is closed from outside. It can then be opened again. Rejects after a timeout, because the
 * browser may never respond. The app then runs without its stored data.
 */
export async function openDatabase(name: string, stores: string[], onCut: () => void, timeoutMs = 5000): Promise<IDBDatabase> {
  const { promise: timeout, reject } = Promise.withResolvers<never>()
  const { stop } = startIdleTimeout(timeoutMs, () => reject(new Error(`The database ${name} does not open`)))
  const database = await Promise.race([retryIfAborted(() => openNow(name, stores)), timeout]).finally(stop)
  database.onclose = onCut
  database.onversionchange = () => {
    database.close()
    onCut()
  }
  return database
}

/** Returns a function that opens something once and caches it. It is opened again after a failure or `onCut`. */
export function createSharedOpener<T>(open: (onCut: () => void) => Promise<T>): () => Promise<T> {
  let opened: Promise<T> | undefined
  const forget = () => {
    opened = undefined
  }
  return () => {
    if (!opened) {
      opened = open(forget)
      opened.catch(forget)
    }
    return opened
  }
}
