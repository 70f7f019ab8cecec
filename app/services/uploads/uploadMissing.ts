import { showTextToast } from '../../core/pages/toast'
import type { Attachment } from './Attachment'
import { withUploadSlot } from './withUploadSlot'

/** Request options that report the progress and cancel the upload. */
interface Following {
  signal: AbortSignal
  onSendProgress: (sent: number, total: number) => void
}
/** Uploads a file and sets its `url`. Resolves to an error text, or to null on success. */
export type Uploader = (file: Attachment, following: Following) => Promise<string | null>

const running = new WeakMap<Attachment, { ended: Promise<void>; stop: () => void }>()

/** Uploads the files that are neither stored nor being uploaded. Resolves when all uploads have ended, and shows failures. */
export async function uploadMissing(files: Attachment[], uploader: Uploader): Promise<void> {
  const missing = files.filter(({ isStored }) => !isStored)
  await Promise.all(missing.map((file) => (running.get(file) ?? start(file, uploader)).ended))
}

export const stopUpload = (file: Attachment) => running.get(file)?.stop()

function start(file: Attachment, uploader: Uploader) {
  file.isStored = null
  file.progress = null
  const stopping = new AbortController()
  const onSendProgress = (sent: number, total: number) => {
    file.progress = `${Math.trunc((sent * 100) / total)}%`
  }
  const ended = withUploadSlot(() => uploader(file, { signal: stopping.signal, onSendProgress }))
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
