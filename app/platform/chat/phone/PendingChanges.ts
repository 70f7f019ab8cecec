import type { Connection } from '../line/Connection'
import { type ChatAnswer, isReached } from '../protocol/answer'
import type { Leaving } from '../protocol/message'

/** What the user has changed, and this phone brings to the service by itself. */
export type Change =
  | { call: 'setConversationDraft'; values: [conversationID: string, text: string]; at: number }
  | { call: 'markC2CRead' | 'markGroupRead'; values: [id: string, upTo?: number] }
  | { call: 'setLocalCustomData'; values: [msgID: string, text: string] }
  | { call: 'setLocalCustomInt'; values: [msgID: string, value: number] }
  | { call: 'revokeMessage'; values: [msgID: string] }
  | { call: 'deleteMessages'; values: [msgIDs: string[]] }

/** The messages that go with a change, and how. */
export function leavingBy({ call, values: [what] }: Change): { msgIDs: string[]; how: Leaving } | null {
  if (call === 'revokeMessage') return { msgIDs: [what as string], how: 'revoke' }
  return call === 'deleteMessages' ? { msgIDs: what as string[], how: 'delete' } : null
}

const nameOf = ({ call, values: [what] }: Change) => `${call}/${typeof what === 'string' ? what : what[0]}`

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
    if (change?.call !== 'setConversationDraft') return
    const [, draftText] = change.values
    return { draftText, draftTimestamp: draftText ? Math.floor(change.at / 1000) : 0 }
  }

  leavingOf(msgID: string): Leaving | undefined {
    for (const change of this.all.values()) {
      const left = leavingBy(change)
      if (left?.msgIDs.includes(msgID)) return left.how
    }
  }

  /** Answers what the service says; nothing while it can't be reached. */
  make(change: Change): Promise<ChatAnswer | null> {
    const name = nameOf(change)
    this.all.set(name, change)
    this.keep(name, change)
    return this.send(name, change)
  }

  /** Brings up what waits. `ended` hears what the service says to each. */
  flush(ended: (change: Change, answer: ChatAnswer) => void) {
    for (const [name, change] of this.all) void this.send(name, change).then((answer) => answer && ended(change, answer))
  }

  private async send(name: string, change: Change): Promise<ChatAnswer | null> {
    const answer = await this.connection.call(change.call, change.values as never, { endsWithLink: true })
    if (!isReached(answer)) return null
    if (this.all.get(name) === change) {
      this.all.delete(name)
      this.keep(name)
    }
    return answer
  }
}
