import { Signal } from './signal'
import { startIdleTimeout, wait } from './wait'

/** Fires when data can't be saved or read, because the phone's storage is full, blocked or broken. */
export const storageFailed = new Signal()

export function reportStorageError(error: unknown) {
  reportError(error)
  storageFailed.fire()
}

/** Rejects if the browser closes the database, for example when the user clears its data, because requests may then never end. */
function rejectOnClose<T>(database: IDBDatabase | undefined, result: Promise<T>): Promise<T> {
  const { promise: databaseClosed, reject } = Promise.withResolvers<never>()
  const rejectClosed = () => reject(new DOMException('', 'AbortError'))
  database?.addEventListener('close', rejectClosed)
  return Promise.race([result, databaseClosed]).finally(() => database?.removeEventListener('close', rejectClosed))
}

export function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  const result = new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
  return rejectOnClose(request.transaction?.db, result)
}

/** Resolves when everything in the transaction is stored. On a full phone, the transaction fails, but not its single writes. */
export function whenCommitted(transaction: IDBTransaction): Promise<void> {
  const completion = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
  })
  return rejectOnClose(transaction.db, completion)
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

function openOnce(name: string, stores: string[]): Promise<IDBDatabase> {
  const request = indexedDB.open(name, 1)
  request.onupgradeneeded = () => {
    for (const store of stores) request.result.createObjectStore(store)
  }
  return requestResult(request)
}

/**
 * Calls `onClosed` when the database is closed from outside. It can then be opened again. Rejects after a timeout, because the
 * browser may never respond. The app then runs without its stored data.
 */
export async function openDatabase(name: string, stores: string[], onClosed: () => void, timeoutMs = 5000): Promise<IDBDatabase> {
  const { promise: timeout, reject } = Promise.withResolvers<never>()
  const { stop } = startIdleTimeout(timeoutMs, () => reject(new Error(`The database ${name} does not open`)))
  const database = await Promise.race([retryIfAborted(() => openOnce(name, stores)), timeout]).finally(stop)
  database.onclose = onClosed
  database.onversionchange = () => {
    database.close()
    onClosed()
  }
  return database
}

/**
 * Returns a function that opens a resource, such as a database, once and caches it. After a failure or `onClosed`, the next call
 * opens it again.
 */
export function createSharedOpener<T>(open: (onClosed: () => void) => Promise<T>): () => Promise<T> {
  let cachedResource: Promise<T> | undefined
  const clearCache = () => {
    cachedResource = undefined
  }
  return () => {
    if (!cachedResource) {
      cachedResource = open(clearCache)
      cachedResource.catch(clearCache)
    }
    return cachedResource
  }
}
