import { showTextToast } from '../../core/pages/toast'
import { inTurn } from './inTurn'
import type { SentFile } from './SentFile'

/** What a request needs, so that the upload can be followed and stopped. */
interface Following {
  signal: AbortSignal
  onSendProgress: (sent: number, total: number) => void
}
/** Stores one file, and keeps in it where. Answers what went wrong, or null. */
export type Store = (file: SentFile, following: Following) => Promise<string | null>

const running = new WeakMap<SentFile, { ended: Promise<void>; stop: () => void }>()

/** Sends what is not stored yet, each file once at a time, and completes when all of it has ended. Failures are told. */
export async function uploadMissing(files: SentFile[], store: Store): Promise<void> {
  const missing = files.filter(({ isStored }) => !isStored)
  await Promise.all(missing.map((file) => (running.get(file) ?? start(file, store)).ended))
}

export const stopUpload = (file: SentFile) => running.get(file)?.stop()

function start(file: SentFile, store: Store) {
  file.isStored = null
  file.progress = null
  const stopping = new AbortController()
  const onSendProgress = (sent: number, total: number) => {
    file.progress = `${Math.trunc((sent * 100) / total)}%`
  }
  const ended = inTurn(() => store(file, { signal: stopping.signal, onSendProgress }))
    .catch(() => '上传失败')
    .then((failure) => {
      running.delete(file)
      if (failure === null) file.progress = '100%'
      file.isStored = failure === null
      if (!stopping.signal.aborted) showTextToast(failure)
    })
  const upload = { ended, stop: () => stopping.abort() }
  running.set(file, upload)
  return upload
}
