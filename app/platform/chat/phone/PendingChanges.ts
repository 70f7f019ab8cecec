import type { Connection } from '../line/Connection'
import { type ChatAnswer, isFromService } from '../protocol/answer'
import type { Removal } from '../protocol/message'

/** A change by the user that is queued until the service has responded. */
export type PendingChange =
  | { call: 'setConversationDraft'; values: [conversationID: string, text: string]; at: number }
  | { call: 'markC2CRead' | 'markGroupRead'; values: [id: string, upTo?: number] }
  | { call: 'setLocalCustomData'; values: [msgID: string, text: string] }
  | { call: 'setLocalCustomInt'; values: [msgID: string, value: number] }
  | { call: 'revokeMessage'; values: [msgID: string] }
  | { call: 'deleteMessages'; values: [msgIDs: string[]] }

/** The messages that a change revokes or deletes, or null for other changes. */
export function findRemoval({ call, values: [target] }: PendingChange): { msgIDs: string[]; how: Removal } | null {
  if (call === 'revokeMessage') return { msgIDs: [target as string], how: 'revoke' }
  return call === 'deleteMessages' ? { msgIDs: target as string[], how: 'delete' } : null
}

const nameOf = ({ call, values: [target] }: PendingChange) => `${call}/${typeof target === 'string' ? target : target[0]}`

/**
 * The queue of changes for the service, which survives a restart. A change replaces an earlier one with the same call and target.
 */
export class PendingChanges {
  private readonly all = new Map<string, PendingChange>()

  constructor(
    known: PendingChange[],
    private readonly connection: Connection,
    private readonly keep: (name: string, change?: PendingChange) => void,
  ) {
    for (const change of known) this.all.set(nameOf(change), change)
  }

  draftOf(conversationID: string) {
    const change = this.all.get(`setConversationDraft/${conversationID}`)
    if (change?.call !== 'setConversationDraft') return
    const [, draftText] = change.values
    return { draftText, draftTimestamp: draftText ? Math.floor(change.at / 1000) : 0 }
  }

  /** A message that was revoked and then deleted counts as deleted. Otherwise a second deletion could include it, and replace the first. */
  leavingOf(msgID: string): Removal | undefined {
    const changes = [...this.all.values()].flatMap((change) => findRemoval(change) ?? [])
    const found = changes.filter(({ msgIDs }) => msgIDs.includes(msgID)).map(({ how }) => how)
    return found.includes('delete') ? 'delete' : found[0]
  }

  /** Resolves to the service's response, or to null if it can't be reached. */
  enqueue(change: PendingChange): Promise<ChatAnswer | null> {
    const name = nameOf(change)
    this.all.set(name, change)
    this.keep(name, change)
    return this.send(name, change)
  }

  /** Sends all queued changes, and calls `ended` with each response. */
  flush(ended: (change: PendingChange, answer: ChatAnswer) => void) {
    for (const [name, change] of this.all) void this.send(name, change).then((answer) => answer && ended(change, answer))
  }

  private async send(name: string, change: PendingChange): Promise<ChatAnswer | null> {
    const answer = await this.connection.call(change.call, change.values as never, { endsWithLink: true })
    if (!isFromService(answer)) return null
    if (this.all.get(name) === change) {
      this.all.delete(name)
      this.keep(name)
    }
    return answer
  }
}
