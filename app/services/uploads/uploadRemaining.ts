import { showTextToast } from '../../core/pages/toast'
import type { Attachment } from './Attachment'
import { withUploadSlot } from './withUploadSlot'

/** Request options that report the progress and cancel the upload. */
interface UploadRequestOptions {
  signal: AbortSignal
  onSendProgress: (sentBytes: number, totalBytes: number) => void
}
/** Uploads a file and sets its `url`. Resolves to an error text, or to null on success. */
export type Uploader = (file: Attachment, requestOptions: UploadRequestOptions) => Promise<string | null>

/** Contains no stopped uploads, even if their requests have not ended yet. */
const runningUploads = new WeakMap<Attachment, { ended: Promise<void>; abort: () => void }>()

/** Uploads the files that are neither stored nor being uploaded. Resolves when all uploads have ended, and shows failures. */
export async function uploadRemaining(files: Attachment[], uploader: Uploader): Promise<void> {
  const filesToUpload = files.filter(({ isStored }) => !isStored)
  await Promise.all(filesToUpload.map((file) => (runningUploads.get(file) ?? startUpload(file, uploader)).ended))
}

export function stopUpload(file: Attachment) {
  const upload = runningUploads.get(file)
  if (!upload) return
  upload.abort()
  runningUploads.delete(file)
  file.isStored = false
}

function startUpload(file: Attachment, uploader: Uploader) {
  file.isStored = null
  file.progress = null
  const abortController = new AbortController()
  const { signal } = abortController
  const onSendProgress = (sentBytes: number, totalBytes: number) => {
    file.progress = `${Math.trunc((sentBytes * 100) / totalBytes)}%`
  }
  const ended = withUploadSlot(() => uploader(file, { signal, onSendProgress }))
    .catch(() => '上传失败')
    .then((failure) => {
      if (signal.aborted) return // keep the state of the file, because it may be uploading again
      runningUploads.delete(file)
      if (failure === null) file.progress = '100%'
      file.isStored = failure === null
      showTextToast(failure)
    })
  const upload = { ended, abort: () => abortController.abort() }
  runningUploads.set(file, upload)
  return upload
}
