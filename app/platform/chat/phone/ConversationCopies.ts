import { type Conversation, pageAfterCursor } from '../protocol/conversation'
import { conversationIDOf, type Message } from '../protocol/message'
import type { Receipt } from '../protocol/records'
import type { HistoryPage, HistoryQuery } from '../protocol/serviceCalls'
import { MessageStatus, singleConversationID } from '../protocol/values'
import type { ChatStorage } from './ChatStorage'
import { ThreadCopy, type ThreadRecord } from './ThreadCopy'

const maxConversations = 200
const saveDelayMs = 1000

/** An account's latest conversations and their newest messages on this phone. Changes are saved at most once a second. */
export class ConversationCopies {
  private readonly conversations = new Map<string, Conversation>()
  private readonly threads = new Map<string, Promise<ThreadCopy>>()
  private readonly newestSeqs = new Map<string, number>()
  private readonly unsavedRecords = new Map<string, () => unknown>()
  private saveTimer: ReturnType<typeof setTimeout> | undefined
  /** The conversation list was last read from this phone, because the service couldn't be reached. It may be stale. */
  hasServedCachedList = false
  /** Messages of a chat were read from this phone, because the service couldn't be reached. Some may be missing or outdated. */
  hasServedCachedChat = false

  constructor(
    storedConversations: Conversation[],
    private readonly chatStorage: ChatStorage,
  ) {
    for (const conversation of storedConversations) this.conversations.set(conversation.conversationID, conversation)
  }

  get = (conversationID: string) => this.conversations.get(conversationID)

  /** Returns null if no conversation is stored. */
  page(nextSeq: string, count: number, addLocalData: (conversation: Conversation) => Conversation) {
    this.hasServedCachedList = true
    return this.conversations.size ? pageAfterCursor([...this.conversations.values()].map(addLocalData), nextSeq, count) : null
  }

  saveConversations(conversations: Conversation[]) {
    for (const conversation of conversations) {
      this.conversations.set(conversation.conversationID, structuredClone(conversation))
      if (conversation.lastMessage) this.updateNewestSeq(conversation.lastMessage)
      else this.clear(conversation.conversationID)
    }
    this.saveListSoon()
  }

  /** Saves the first page of the service's list. Stored conversations that the page should contain, but doesn't, are removed. */
  saveFirstPage({ list, nextSeq }: { list: Conversation[]; nextSeq: string }) {
    this.hasServedCachedList = false
    const lowestKey = nextSeq === '0' ? Number.NEGATIVE_INFINITY : list.at(-1)!.orderKey
    for (const { conversationID, orderKey } of this.conversations.values())
      if (orderKey >= lowestKey) this.conversations.delete(conversationID)
    this.saveConversations(list)
  }

  remove(conversationID: string) {
    this.conversations.delete(conversationID)
    this.saveListSoon()
  }

  /** The highest known `seq` of a conversation, or 0. */
  newestSeqOf = (conversationID: string) =>
    Math.max(this.newestSeqs.get(conversationID) ?? 0, Number(this.conversations.get(conversationID)?.lastMessage?.seq ?? 0))

  saveMessage(message: Message) {
    if (!message.seq) return
    this.updateNewestSeq(message)
    void this.changeThread(conversationIDOf(message), (thread) => thread.store(structuredClone(message)))
  }

  /** Ignores messages that are not stored, so that a late change does not restore a deleted one. */
  saveIfStored(message: Message) {
    void this.changeThread(conversationIDOf(message), (thread) => {
      if (thread.messages.has(message.msgID)) thread.store(structuredClone(message))
    })
  }

  /**
   * Call this when requesting a page. The returned function saves the page, and keeps messages that arrived since the request.
   */
  expectPage(conversationID: string, query: HistoryQuery): (page: HistoryPage) => void {
    const newestSeq = this.newestSeqOf(conversationID)
    return (page) => {
      for (const message of page.messageList) this.updateNewestSeq(message)
      void this.changeThread(conversationID, (thread) => thread.storePage(structuredClone(page), query, newestSeq))
    }
  }

  /** Returns null if the beginning of the page is not stored, or if the chat was cleared and has newer messages. */
  async history(conversationID: string, query: HistoryQuery): Promise<HistoryPage | null> {
    const thread = await this.loadThread(conversationID)
    const page = thread.page(query)
    const isOutdated = !page?.messageList.length && thread.newest < this.newestSeqOf(conversationID)
    return isOutdated ? null : structuredClone(page)
  }

  async messages(conversationID: string): Promise<Message[]> {
    return structuredClone((await this.loadThread(conversationID)).list)
  }

  async find(msgIDs: string[]): Promise<Message[]> {
    const threads = await Promise.all(this.threads.values())
    return structuredClone(msgIDs.flatMap((msgID) => threads.flatMap(({ messages }) => messages.get(msgID) ?? [])))
  }

  changeMessage = (msgID: string, change: (message: Message) => void) =>
    this.changeThreadOf(msgID, ({ messages }) => {
      const message = messages.get(msgID) // undefined if an earlier change has removed it meanwhile
      if (message) change(message)
    })

  /** Marks a message as revoked. Its content is deleted, unless the user has sent it. */
  revoke(msgID: string) {
    return this.changeMessage(msgID, (message) => {
      message.status = MessageStatus.revoked
      if (message.isSelf) return
      for (const name of Object.keys(message)) if (name.endsWith('Elem')) delete message[name as 'textElem']
    })
  }

  async removeMessages(msgIDs: string[]) {
    for (const msgID of msgIDs) await this.changeThreadOf(msgID, (thread) => thread.delete([msgID]))
  }

  /** Removes all messages of a conversation, unless it has a last message: that one has arrived after the clearing. */
  clear(conversationID: string) {
    if (this.get(conversationID)?.lastMessage) return
    const newestSeq = this.newestSeqOf(conversationID)
    void this.changeThread(conversationID, (thread) => thread.addMessages([], { from: 0, to: Math.max(thread.newest, newestSeq) }))
  }

  /** In a single chat, a receipt also marks all earlier messages as read. */
  markRead(receipts: Receipt[]) {
    for (const { msgID, userID } of receipts)
      void this.changeThread(singleConversationID(userID ?? ''), (thread) => {
        const lastReadSeq = Number(thread.messages.get(msgID)?.seq ?? 0)
        for (const message of thread.messages.values()) if (Number(message.seq) <= lastReadSeq && message.isSelf) message.isPeerRead = true
      })
  }

  /** Saves pending changes now. */
  write() {
    clearTimeout(this.saveTimer)
    this.saveTimer = undefined
    for (const [name, readValue] of this.unsavedRecords) this.chatStorage.set(name, readValue())
    this.unsavedRecords.clear()
  }

  private updateNewestSeq(message: Message) {
    const conversationID = conversationIDOf(message)
    this.newestSeqs.set(conversationID, Math.max(this.newestSeqs.get(conversationID) ?? 0, Number(message.seq)))
  }

  private loadThread(conversationID: string): Promise<ThreadCopy> {
    const cachedThread = this.threads.get(conversationID)
    if (cachedThread) return cachedThread
    const loadingThread = this.chatStorage.get<ThreadRecord>(`messages/${conversationID}`).then((record) => new ThreadCopy(record))
    this.threads.set(conversationID, loadingThread)
    return loadingThread
  }

  private async changeThread(conversationID: string, change: (thread: ThreadCopy) => void) {
    const thread = await this.loadThread(conversationID)
    change(thread)
    this.saveThreadSoon(conversationID, thread)
  }

  /** Changes the conversation that contains a message, even if that conversation is not loaded yet. */
  private async changeThreadOf(msgID: string, change: (thread: ThreadCopy) => void) {
    for await (const conversationID of this.conversationIDs())
      if ((await this.loadThread(conversationID)).messages.has(msgID)) return this.changeThread(conversationID, change)
  }

  private async *conversationIDs() {
    yield* this.threads.keys()
    yield* await this.chatStorage.namesIn('messages')
  }

  private saveThreadSoon = (conversationID: string, thread: ThreadCopy) => this.saveSoon(`messages/${conversationID}`, () => thread.record)
  private saveListSoon = () =>
    this.saveSoon('conversations', () => pageAfterCursor([...this.conversations.values()], '0', maxConversations).list)

  private saveSoon(name: string, readValue: () => unknown) {
    this.unsavedRecords.set(name, readValue)
    this.saveTimer ??= setTimeout(() => this.write(), saveDelayMs)
  }
}
