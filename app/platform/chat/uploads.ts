import { ChatCode, ChatRefusal, dataOf } from './answer'
import type { Connection } from './connection'
import { newID } from './newID'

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

function base64Of(piece: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(new ChatRefusal(ChatCode.noFile, '文件无法读取'))
    reader.readAsDataURL(piece)
  })
}

/**
 * Hands files to the service piece by piece, so that the chat goes on in between and a break costs one piece.
 * Pieces grow as far as the network carries one in about a second.
 */
export async function upload(connection: Connection, uploads: Upload[], onPercent: (percent: number) => void): Promise<StoredFile[]> {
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
      there = dataOf(await connection.call('putFile', [piece], patienceMs))
      onPercent(Math.floor((100 * (before + there.size)) / (total || 1)))
      length = Date.now() - startedAt < pieceMs ? Math.min(length * 2, largestPiece) : Math.max(length / 2, firstPiece)
    }
    before += file.size
    stored.set(file, { uuid, url: there.url })
  }
  return uploads.map(({ file }) => stored.get(file)!)
}
