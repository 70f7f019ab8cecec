import { util } from '../../util'
import { type ChatAnswer, ChatCode, ChatRefusal, dataOrThrow, isReached } from '../protocol/answer'
import type { ServiceCalls } from '../protocol/serviceCalls'
import type { Transport } from '../protocol/transport'
import { Connection, unheard } from './Connection'

export interface Upload {
  file: Blob
  name: string
  uuid?: string
}

export interface StoredFile {
  uuid: string
  url: string
}

type Stored = ReturnType<ServiceCalls['putFile']>

const firstPiece = 64 * 1024
/** A network that suddenly gets slow must still carry one before the connection counts as dead. */
const largestPiece = 256 * 1024
const pieceMs = 1_000
/** While the service answers to one piece, the line carries the next. */
const piecesAtOnce = 2
const isLeft = () => new ChatRefusal(ChatCode.notLoggedIn, '账号已切换')

async function bytesOf(piece: Blob): Promise<Uint8Array<ArrayBuffer>> {
  try {
    return new Uint8Array(await piece.arrayBuffer())
  } catch {
    throw new ChatRefusal(ChatCode.noFile, '文件无法读取')
  }
}

/**
 * Hands files to the service piece by piece, over a connection of their own, so that messages pass them and a break
 * costs little. Pieces grow as far as the network carries one in about a second. Without a line they wait.
 */
export class Uploads {
  private readonly connection: Connection
  private account = { userID: '', userSig: '' }
  private running = 0
  /** Grows with each account, so that what is sent for one ends with it. */
  private term = 0

  constructor(transport: Transport) {
    this.connection = new Connection(transport, unheard, 'files')
  }

  /** Whose files they are. Those of another account go no further. */
  enter(userID: string, userSig: string) {
    if (userID !== this.account.userID) this.leave()
    this.account = { userID, userSig }
    if (this.running) void this.connection.login(userID, userSig)
  }

  leave() {
    this.term++
    this.running = 0
    this.connection.logout()
    this.account = { userID: '', userSig: '' }
  }

  /** The phone is back online, or the user is back: what waits for the line goes on at once. */
  wake(isNewNetwork: boolean) {
    this.connection.wake(isNewNetwork)
  }

  async upload(uploads: Upload[], onPercent: (percent: number) => void): Promise<StoredFile[]> {
    const { userID, userSig } = this.account
    const { term } = this
    if (!this.running++) void this.connection.login(userID, userSig)
    try {
      return await this.carry(uploads, onPercent)
    } finally {
      if (term === this.term && !--this.running) this.connection.logout()
    }
  }

  private async carry(uploads: Upload[], onPercent: (percent: number) => void): Promise<StoredFile[]> {
    const stored = new Map<Blob, StoredFile>()
    const total = [...new Set(uploads.map(({ file }) => file))].reduce((sum, { size }) => sum + size, 0)
    let before = 0
    for (const upload of uploads) {
      const { file } = upload
      if (stored.has(file)) continue
      stored.set(file, await this.put(upload, (size) => onPercent(Math.floor((100 * (before + size)) / (total || 1)))))
      before += file.size
    }
    return uploads.map(({ file }) => stored.get(file)!)
  }

  private async put({ file, name, uuid = util.uuidV4() }: Upload, report: (size: number) => void): Promise<StoredFile> {
    const { connection, term } = this
    const underWay: { end: number; answer: Promise<ChatAnswer<Stored>> }[] = []
    let there: Stored = { size: 0, url: '' }
    let at = 0
    let length = firstPiece
    while (!there.url) {
      await connection.there.opened
      if (term !== this.term) throw isLeft()
      const startedAt = Date.now()
      while (underWay.length < piecesAtOnce && (at < file.size || !underWay.length)) {
        const bytes = await bytesOf(file.slice(at, at + length))
        const piece = { uuid, name, type: file.type, size: file.size, at }
        at += bytes.length
        underWay.push({ end: at, answer: connection.call('putFile', [piece, bytes], { endsWithLink: true }) })
      }
      const { end, answer } = underWay.shift()!
      const said = await answer
      if (term !== this.term) throw isLeft()
      if (isReached(said)) {
        there = dataOrThrow(said)
        report(there.size)
        length = Date.now() - startedAt < pieceMs ? Math.min(length * 2, largestPiece) : Math.max(length / 2, firstPiece)
      }
      if (there.size < end) {
        // The line has broken, or the service has begun anew: on from what it has.
        underWay.length = 0
        at = there.size
        length = firstPiece
      }
    }
    return { uuid, url: there.url }
  }
}
