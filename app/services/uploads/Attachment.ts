import { makeAutoObservable } from 'mobx'

/** File types, as numbered by the back end. */
export const fileTypes = { text: 1, image: 2, voice: 3, video: 4, file: 5 }

interface InitialValues {
  path: string
  name?: string
  /** Formatted for display. */
  size?: string
  type?: number
}

/** A file that the user uploads. It has plain fields, because a draft can't store accessors. */
export class Attachment {
  path: string
  name: string
  size: string | null
  type: number | null
  /** A whole percentage: "42%". */
  progress: string | null = null
  /** Null until the upload has ended. */
  isStored: boolean | null = null
  /** Set after the upload: the URL of the file, or its key in the storage. */
  url: string | null = null

  constructor({ path, name = '', size, type }: InitialValues) {
    this.path = path
    this.name = name
    this.size = size ?? null
    this.type = type ?? null
    makeAutoObservable(this)
  }
}
