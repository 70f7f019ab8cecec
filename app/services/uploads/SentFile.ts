import { makeAutoObservable } from 'mobx'

/** What a file is, as the back end counts them. */
export const fileTypes = { text: 1, image: 2, voice: 3, video: 4, file: 5 }

interface Start {
  path: string
  name?: string
  /** As shown. */
  size?: string
  type?: number
}

/** A file of the user's on its way to where it is kept. Its fields are plain ones, which a draft can keep; accessors it could not. */
export class SentFile {
  path: string
  name: string
  size: string | null
  type: number | null
  /** A whole percentage: "42%". */
  progress: string | null = null
  /** Unknown until the upload has ended. */
  isStored: boolean | null = null
  /** Where it lies once it is stored: an address, or the storage's own key for it. */
  url: string | null = null

  constructor({ path, name = '', size, type }: Start) {
    this.path = path
    this.name = name
    this.size = size ?? null
    this.type = type ?? null
    makeAutoObservable(this)
  }
}
