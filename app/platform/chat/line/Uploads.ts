import { ChatCode, ChatRefusal, dataOrThrow, isReached } from '../protocol/answer'
import { newID } from '../protocol/newID'
import type { FilePiece } from '../protocol/serviceCalls'
import type { Transport } from '../protocol/transport'
import { Connection } from './Connection'

export interface Upload {
  file: Blob
  name: string
}

export interface StoredFile {
  uuid: string
  url: string
}

const firstPiece = 64 * 1024
/** A network that suddenly gets slow must still carry one before the connection counts as dead. */
const largestPiece = 256 * 1024
const pieceMs = 1_000
const patienceMs = 60_000
const isLeft = () => new ChatRefusal(ChatCode.notLoggedIn, '账号已切换')

function base64Of(piece: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(new ChatRefusal(ChatCode.noFile, '文件无法读取'))
    reader.readAsDataURL(piece)
  })
}

const nothing = () => {}

/**
 * Hands files to the service piece by piece, over a connection of their own, so that messages pass them and a break
 * costs one piece. Pieces grow as far as the network carries one in about a second. Without a line they wait.
 */
export class Uploads {
  private readonly connection: Connection
  private account = { userID: '', userSig: '' }
  private running = 0
  /** Grows with each account, so that what is sent for one ends with it. */
  private term = 0

  constructor(transport: Transport) {
    const handlers = { connecting: nothing, connected: nothing, connectFailed: nothing, ended: nothing, event: nothing }
    this.connection = new Connection(transport, handlers, 'files')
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
    let length = firstPiece
    for (const { file, name } of uploads) {
      if (stored.has(file)) continue
      const uuid = newID()
      let there = { size: 0, url: '' }
      while (!there.url) {
        const startedAt = Date.now()
        const bytes = await base64Of(file.slice(there.size, there.size + length))
        const piece = { uuid, name, type: file.type, size: file.size, at: there.size, bytes }
        there = await this.put(piece)
        onPercent(Math.floor((100 * (before + there.size)) / (total || 1)))
        length = Date.now() - startedAt < pieceMs ? Math.min(length * 2, largestPiece) : Math.max(length / 2, firstPiece)
      }
      before += file.size
      stored.set(file, { uuid, url: there.url })
    }
    return uploads.map(({ file }) => stored.get(file)!)
  }

  private async put(piece: FilePiece): Promise<{ size: number; url: string }> {
    const { term } = this
    while (true) {
      const answer = await this.connection.call('putFile', [piece], { patienceMs })
      if (term !== this.term) throw isLeft()
      if (isReached(answer)) return dataOrThrow(answer)
      await this.connection.there.opened
      if (term !== this.term) throw isLeft()
    }
  }
}
