import type { FilePiece } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'

/** Stores the files of messages, and the address of each. */
export class Files {
  private readonly blobs = new Map<string, Blob>()
  private readonly urls = new Map<string, string>()
  private readonly uploads = new Map<string, { pieces: Uint8Array<ArrayBuffer>[]; size: number }>()

  /** `folder` is the address under which the back end serves the files. Without `folder`, files get object URLs of the page. */
  constructor(private readonly folder: string | undefined) {}

  get = (uuid: string) => this.blobs.get(uuid)
  hasUrl = (uuid: string, url: string) => this.urls.get(uuid) === url

  add(blob: Blob, name: string, uuid = util.uuidV4()) {
    const url = this.folder ? `${this.folder}/${uuid}/${encodeURIComponent(name)}` : URL.createObjectURL(blob)
    this.blobs.set(uuid, blob)
    this.urls.set(uuid, url)
    return { uuid, url }
  }

  /** Ignores a piece that does not continue the file. The returned `size` tells the app where to resume. */
  put = ({ uuid, name, type, size, at }: FilePiece, bytes: Uint8Array<ArrayBuffer>): { size: number; url: string } => {
    const existingUrl = this.urls.get(uuid)
    if (existingUrl) return { size, url: existingUrl }
    const upload = this.uploads.get(uuid) ?? { pieces: [], size: 0 }
    this.uploads.set(uuid, upload)
    if (at === upload.size) {
      upload.pieces.push(bytes)
      upload.size += bytes.length
    }
    if (upload.size < size) return { size: upload.size, url: '' }
    this.uploads.delete(uuid)
    return { size, url: this.add(new Blob(upload.pieces, { type }), name, uuid).url }
  }
}
