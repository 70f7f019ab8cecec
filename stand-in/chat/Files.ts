import type { FilePiece } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'

/** Stores the files of messages, and the address of each. */
export class Files {
  private readonly stored = new Map<string, Blob>()
  private readonly addresses = new Map<string, string>()
  private readonly uploads = new Map<string, { pieces: Uint8Array<ArrayBuffer>[]; size: number }>()

  /** `folder` is the address under which the back end serves the files. Without it, they get object URLs of the page. */
  constructor(private readonly folder: string | undefined) {}

  get = (uuid: string) => this.stored.get(uuid)
  isAt = (uuid: string, url: string) => this.addresses.get(uuid) === url

  add(blob: Blob, name: string, uuid = util.uuidV4()) {
    const url = this.folder ? `${this.folder}/${uuid}/${encodeURIComponent(name)}` : URL.createObjectURL(blob)
    this.stored.set(uuid, blob)
    this.addresses.set(uuid, url)
    return { uuid, url }
  }

  /** Ignores a piece that does not continue the file. The returned `size` tells the app where to resume. */
  put = ({ uuid, name, type, size, at }: FilePiece, bytes: Uint8Array<ArrayBuffer>): { size: number; url: string } => {
    const known = this.addresses.get(uuid)
    if (known) return { size, url: known }
    const file = this.uploads.get(uuid) ?? { pieces: [], size: 0 }
    this.uploads.set(uuid, file)
    if (at === file.size) {
      file.pieces.push(bytes)
      file.size += bytes.length
    }
    if (file.size < size) return { size: file.size, url: '' }
    this.uploads.delete(uuid)
    return { size, url: this.add(new Blob(file.pieces, { type }), name, uuid).url }
  }
}
