import { makeAutoObservable } from 'mobx'

/** A picked file on its way to the storage. Its fields are plain ones, which a draft can keep; accessors it could not. */
export class EvidenceFileObject {
  path: string
  evidenceFileName: string
  /** As shown. */
  evidenceFileSize: string | null
  /** 1 text, 2 image, 3 voice, 4 video, 5 file. */
  evidenceType: number | null
  /** A whole percentage: "42%". */
  uploadProgress: string | null = null
  /** Unknown until the upload has ended. */
  isUploaded: boolean | null = null
  /** Where the file lies once it is uploaded. */
  evidenceContent: string | null = null

  constructor(file: { path: string; evidenceFileName?: string; evidenceFileSize?: string; evidenceType?: number }) {
    this.path = file.path
    this.evidenceFileName = file.evidenceFileName ?? ''
    this.evidenceFileSize = file.evidenceFileSize ?? null
    this.evidenceType = file.evidenceType ?? null
    makeAutoObservable(this)
  }
}
