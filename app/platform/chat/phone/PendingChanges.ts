import type { Connection } from '../line/Connection'
import type { Message, Removal } from '../protocol/message'
import { type ChatResponse, isFromService } from '../protocol/response'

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

/** What a change sets on a message for this user only, such as a translation, or null for other changes. */
export function findAnnotation({ call, values }: PendingChange): { msgID: string; fields: Partial<Message> } | null {
  if (call === 'setLocalCustomData') return { msgID: values[0], fields: { localCustomData: values[1] } }
  return call === 'setLocalCustomInt' ? { msgID: values[0], fields: { localCustomInt: values[1] } } : null
}

const nameOf = ({ call, values: [target] }: PendingChange) => `${call}/${typeof target === 'string' ? target : target[0]}`

/**
 * The queue of changes for the service, which survives a restart. A change replaces an earlier one with the same call and target.
 */
export class PendingChanges {
  private readonly queue = new Map<string, PendingChange>()

  constructor(
    storedChanges: PendingChange[],
    private readonly connection: Connection,
    private readonly save: (name: string, change?: PendingChange) => void,
  ) {
    for (const change of storedChanges) this.queue.set(nameOf(change), change)
  }

  draftOf(conversationID: string) {
    const change = this.queue.get(`setConversationDraft/${conversationID}`)
    if (change?.call !== 'setConversationDraft') return
    const [, draftText] = change.values
    return { draftText, draftTimestamp: draftText ? Math.floor(change.at / 1000) : 0 }
  }

  /**
   * Whether a queued change revokes or deletes the message. If the queue contains both, returns 'delete', because the caller must
   * not delete the message again: the new deletion could replace the queued one, which may include other messages.
   */
  removalOf(msgID: string): Removal | undefined {
    const removals = [...this.queue.values()].flatMap((change) => findRemoval(change) ?? [])
    const kinds = removals.filter(({ msgIDs }) => msgIDs.includes(msgID)).map(({ how }) => how)
    return kinds.includes('delete') ? 'delete' : kinds[0]
  }

  /** The fields that the user has set on a message, and that the service does not have yet. */
  annotationsOf(msgID: string): Partial<Message> {
    const annotations = [...this.queue.values()].flatMap((change) => findAnnotation(change) ?? [])
    return Object.assign({}, ...annotations.map((annotation) => annotation.msgID === msgID && annotation.fields))
  }

  /** Resolves to the service's response, or to null if it can't be reached. */
  enqueue(change: PendingChange): Promise<ChatResponse | null> {
    const name = nameOf(change)
    this.queue.set(name, change)
    this.save(name, change)
    return this.send(name, change)
  }

  /** Sends all queued changes, and calls `onResponse` with each response. */
  flush(onResponse: (change: PendingChange, response: ChatResponse) => void) {
    for (const [name, change] of this.queue) void this.send(name, change).then((response) => response && onResponse(change, response))
  }

  private async send(name: string, change: PendingChange): Promise<ChatResponse | null> {
    const response = await this.connection.call(change.call, change.values as never, { failsOnDisconnect: true })
    if (!isFromService(response)) return null
    if (this.queue.get(name) === change) {
      this.queue.delete(name)
      this.save(name)
    }
    return response
  }
}
