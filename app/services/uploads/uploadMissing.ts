import { showTextToast } from '../../core/pages/toast'
import { inTurn } from './inTurn'
import type { SentFile } from './SentFile'

/** Request options that report the progress and cancel the upload. */
interface Following {
  signal: AbortSignal
  onSendProgress: (sent: number, total: number) => void
}
/** Uploads a file and sets its `url`. Resolves to an error text, or to null on success. */
export type Store = (file: SentFile, following: Following) => Promise<string | null>

const running = new WeakMap<SentFile, { ended: Promise<void>; stop: () => void }>()

/** Uploads all files that are not stored yet, but none twice. Resolves when all uploads have ended, and shows failures. */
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
