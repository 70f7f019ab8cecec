import type { FilePiece } from '../../app/platform/chat/protocol'
import { util } from '../../app/platform/util'

/** The files of messages, each under an address at which it can be read back. */
export class Files {
  private readonly stored = new Map<string, Blob>()
  private readonly addresses = new Map<string, string>()
  private readonly arriving = new Map<string, { pieces: Uint8Array<ArrayBuffer>[]; size: number }>()

  /** `folder` is where the back end serves them. Without one they live in the page. */
  constructor(private readonly folder: string | undefined) {}

  get = (uuid: string) => this.stored.get(uuid)
  isAt = (uuid: string, url: string) => this.addresses.get(uuid) === url

  add(blob: Blob, name: string, uuid = util.uuidV4()) {
    const url = this.folder ? `${this.folder}/${uuid}/${encodeURIComponent(name)}` : URL.createObjectURL(blob)
    this.stored.set(uuid, blob)
    this.addresses.set(uuid, url)
    return { uuid, url }
  }

  /** A piece that does not continue the file is not taken; the answer says where to go on. */
  put = ({ uuid, name, type, size, at }: FilePiece, bytes: Uint8Array<ArrayBuffer>): { size: number; url: string } => {
    const known = this.addresses.get(uuid)
    if (known) return { size, url: known }
    const file = this.arriving.get(uuid) ?? { pieces: [], size: 0 }
    this.arriving.set(uuid, file)
    if (at === file.size) {
      file.pieces.push(bytes)
      file.size += bytes.length
    }
    if (file.size < size) return { size: file.size, url: '' }
    this.arriving.delete(uuid)
    return { size, url: this.add(new Blob(file.pieces, { type }), name, uuid).url }
  }
}
