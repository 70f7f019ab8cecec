import { util } from '../../util'
import { ChatCode, ChatError, type ChatResponse, dataOrThrow, isFromService } from '../protocol/response'
import type { ServiceCalls } from '../protocol/serviceCalls'
import type { Transport } from '../protocol/transport'
import { Connection, noopHandlers } from './Connection'

export interface Upload {
  file: Blob
  name: string
  uuid?: string
}

export interface StoredFile {
  uuid: string
  url: string
}

type PutFileResponse = ReturnType<ServiceCalls['putFile']>

const minPieceSize = 64 * 1024
/** Small enough to arrive on a suddenly slow network before the connection times out. */
const maxPieceSize = 256 * 1024
const targetPieceMs = 1_000
/** The next piece is sent while the response to the previous one is pending. */
const maxPendingPieces = 2
const accountChangedError = () => new ChatError(ChatCode.notLoggedIn, '账号已切换')

async function bytesOf(piece: Blob): Promise<Uint8Array<ArrayBuffer>> {
  try {
    return new Uint8Array(await piece.arrayBuffer())
  } catch {
    throw new ChatError(ChatCode.noFile, '文件无法读取')
  }
}

/**
 * Uploads files in pieces over a separate connection, so that messages are not delayed and a disconnect costs little.
 * The size of a piece adapts to what the network transfers in about a second. Uploads wait while offline.
 */
export class Uploads {
  private readonly connection: Connection
  private account = { userID: '', userSig: '' }
  private runningCount = 0
  /** Changes with each account, so that uploads of the previous one stop. */
  private switchCount = 0

  constructor(transport: Transport) {
    this.connection = new Connection(transport, noopHandlers, 'files')
  }

  /** Cancels the uploads of another account. */
  setAccount(userID: string, userSig: string) {
    if (userID !== this.account.userID) this.clearAccount()
    this.account = { userID, userSig }
    if (this.runningCount) void this.connection.login(userID, userSig)
  }

  /** Cancels all uploads. */
  clearAccount() {
    this.switchCount++
    this.runningCount = 0
    this.connection.logout()
    this.account = { userID: '', userSig: '' }
  }

  /** Lets waiting uploads continue at once when the network or the user is back. */
  wake(isNewNetwork: boolean) {
    this.connection.wake(isNewNetwork)
  }

  async upload(uploads: Upload[], onPercent: (percent: number) => void): Promise<StoredFile[]> {
    const { userID, userSig } = this.account
    const { switchCount } = this
    if (!this.runningCount++) void this.connection.login(userID, userSig)
    try {
      return await this.uploadAll(uploads, onPercent)
    } finally {
      if (switchCount === this.switchCount && !--this.runningCount) this.connection.logout()
    }
  }

  private async uploadAll(uploads: Upload[], onPercent: (percent: number) => void): Promise<StoredFile[]> {
    const storedFiles = new Map<Blob, StoredFile>()
    const total = [...new Set(uploads.map(({ file }) => file))].reduce((sum, { size }) => sum + size, 0)
    let uploadedBytes = 0
    for (const upload of uploads) {
      const { file } = upload
      if (storedFiles.has(file)) continue
      storedFiles.set(file, await this.uploadFile(upload, (size) => onPercent(Math.floor((100 * (uploadedBytes + size)) / (total || 1)))))
      uploadedBytes += file.size
    }
    return uploads.map(({ file }) => storedFiles.get(file)!)
  }

  private async uploadFile({ file, name, uuid = util.uuidV4() }: Upload, report: (size: number) => void): Promise<StoredFile> {
    const { connection, switchCount } = this
    const pendingPieces: { end: number; pendingResponse: Promise<ChatResponse<PutFileResponse>> }[] = []
    let lastResponse: PutFileResponse = { size: 0, url: '' }
    let offset = 0
    let pieceSize = minPieceSize
    while (!lastResponse.url) {
      await connection.readyGate.opened
      if (switchCount !== this.switchCount) throw accountChangedError()
      const startedAt = Date.now()
      while (pendingPieces.length < maxPendingPieces && (offset < file.size || !pendingPieces.length)) {
        const bytes = await bytesOf(file.slice(offset, offset + pieceSize))
        const piece = { uuid, name, type: file.type, size: file.size, at: offset }
        offset += bytes.length
        pendingPieces.push({ end: offset, pendingResponse: connection.call('putFile', [piece, bytes], { failsOnDisconnect: true }) })
      }
      const { end, pendingResponse } = pendingPieces.shift()!
      const response = await pendingResponse
      if (switchCount !== this.switchCount) throw accountChangedError()
      if (isFromService(response)) {
        lastResponse = dataOrThrow(response)
        report(lastResponse.size)
        pieceSize = Date.now() - startedAt < targetPieceMs ? Math.min(pieceSize * 2, maxPieceSize) : Math.max(pieceSize / 2, minPieceSize)
      }
      if (lastResponse.size < end) {
        // The connection was lost, or the service lost a piece: continue after the last byte that it has.
        pendingPieces.length = 0
        offset = lastResponse.size
        pieceSize = minPieceSize
      }
    }
    return { uuid, url: lastResponse.url }
  }
}
