import { Signal } from './signal'
import { wait, watchStandstill } from './wait'

/** What should outlive the app does not: the phone's storage is full, refused or out of order. */
export const storageFailed = new Signal()

export function reportStorageError(error: unknown) {
  reportError(error)
  storageFailed.fire()
}

/** Of a database that it has cut, when the user clears its data say, the browser may answer nothing more. */
function unlessCut<T>(database: IDBDatabase | undefined, answer: Promise<T>): Promise<T> {
  const { promise: cut, reject } = Promise.withResolvers<never>()
  const end = () => reject(new DOMException('', 'AbortError'))
  database?.addEventListener('close', end)
  return Promise.race([answer, cut]).finally(() => database?.removeEventListener('close', end))
}

/** The result of a request to the browser's database. */
export function settled<T>(request: IDBRequest<T>): Promise<T> {
  const result = new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
  return unlessCut(request.transaction?.db, result)
}

/** All that the transaction writes lies on the phone. A full one refuses only at this point. */
export function committed(transaction: IDBTransaction): Promise<void> {
  const end = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
  })
  return unlessCut(transaction.db, end)
}

/** What the browser has cut is done anew. */
export async function uncut<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } catch (error) {
    if (!['AbortError', 'InvalidStateError'].includes((error as Error | null)?.name ?? '')) throw error
    await wait(100)
    return uncut(work)
  }
}

function openNow(name: string, stores: string[]): Promise<IDBDatabase> {
  const opening = indexedDB.open(name, 1)
  opening.onupgradeneeded = () => {
    for (const store of stores) opening.result.createObjectStore(store)
  }
  return settled(opening)
}

/**
 * `onCut`: the browser has closed the database. It can be opened anew. The browser can also leave this unanswered for good: the app
 * then goes on without what was kept.
 */
export async function openDatabase(name: string, stores: string[], onCut: () => void, patienceMs = 5000): Promise<IDBDatabase> {
  const { promise: impatience, reject } = Promise.withResolvers<never>()
  const { stop } = watchStandstill(patienceMs, () => reject(new Error(`The database ${name} does not open`)))
  const database = await Promise.race([uncut(() => openNow(name, stores)), impatience]).finally(stop)
  database.onclose = onCut
  database.onversionchange = () => {
    database.close()
    onCut()
  }
  return database
}

/** Opens once for all who ask, and anew after a failure or a cut. */
export function keptOpen<T>(open: (onCut: () => void) => Promise<T>): () => Promise<T> {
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
