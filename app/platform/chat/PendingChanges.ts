import { type ChatAnswer, isReached, success } from './answer'
import type { Connection } from './Connection'

/** The small changes that count as done once this phone has them. */
export type Change =
  | { call: 'setConversationDraft'; values: [conversationID: string, text: string]; at: number }
  | { call: 'setLocalCustomData'; values: [msgID: string, text: string]; at: number }
  | { call: 'setLocalCustomInt'; values: [msgID: string, value: number]; at: number }

const nameOf = ({ call, values }: Change) => `${call}/${values[0]}`

/** Changes that wait for the service, the last one of each kind, also after the app was closed. */
export class PendingChanges {
  private readonly all = new Map<string, Change>()

  constructor(
    known: Change[],
    private readonly connection: Connection,
    private readonly keep: (name: string, change?: Change) => void,
  ) {
    for (const change of known) this.all.set(nameOf(change), change)
  }

  draftOf(conversationID: string) {
    const change = this.all.get(`setConversationDraft/${conversationID}`)
    return change && { draftText: String(change.values[1]), draftTimestamp: change.values[1] ? Math.floor(change.at / 1000) : 0 }
  }

  make(change: Change): Promise<ChatAnswer> {
    const name = nameOf(change)
    this.all.set(name, change)
    this.keep(name, change)
    return this.send(name, change)
  }

  flush() {
    for (const [name, change] of this.all) void this.send(name, change)
  }

  private async send(name: string, change: Change): Promise<ChatAnswer> {
    if (!this.connection.isReady) return success(undefined)
    const answer = await this.connection.call(change.call, change.values as never, { isBrief: true })
    if (!isReached(answer)) return success(undefined)
    if (this.all.get(name) === change) {
      this.all.delete(name)
      this.keep(name)
    }
    return answer
  }
}
