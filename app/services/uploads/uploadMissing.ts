import { showTextToast } from '../../core/pages/toast'
import { inTurn } from './inTurn'

/** A picked file, and how far it is on its way to where it is kept. */
export interface UploadedFile {
  path: string
  /** A whole percentage: "42%". */
  uploadProgress: string | null
  /** Unknown until the upload has ended. */
  isUploaded: boolean | null
}

/** What a request needs, so that the upload can be followed and stopped. */
interface Following {
  signal: AbortSignal
  onSendProgress: (sent: number, total: number) => void
}
/** Stores one file. Answers what went wrong, or null. */
export type Send<File> = (file: File, following: Following) => Promise<string | null>

const running = new WeakMap<UploadedFile, { ended: Promise<void>; stop: () => void }>()

/** Sends what is not stored yet, each file once at a time, and completes when all of it has ended. Failures are told. */
export async function uploadMissing<File extends UploadedFile>(files: File[], send: Send<File>): Promise<void> {
  const missing = files.filter(({ isUploaded }) => !isUploaded)
  await Promise.all(missing.map((file) => (running.get(file) ?? start(file, send)).ended))
}

export const stopUpload = (file: UploadedFile) => running.get(file)?.stop()

function start<File extends UploadedFile>(file: File, send: Send<File>) {
  file.isUploaded = null
  file.uploadProgress = null
  const stopping = new AbortController()
  const onSendProgress = (sent: number, total: number) => {
    file.uploadProgress = `${Math.trunc((sent * 100) / total)}%`
  }
  const ended = inTurn(() => send(file, { signal: stopping.signal, onSendProgress }))
    .catch(() => '上传失败')
    .then((failure) => {
      running.delete(file)
      file.isUploaded = failure === null
      if (!stopping.signal.aborted) showTextToast(failure)
    })
  const upload = { ended, stop: () => stopping.abort() }
  running.set(file, upload)
  return upload
}
