import type { Connection } from '../line/Connection'
import { type Conversation, pinnedKey } from '../protocol/conversation'
import type { Message } from '../protocol/message'
import type { User } from '../protocol/records'
import { ChatStorage } from './ChatStorage'
import { ConversationCopies } from './ConversationCopies'
import { PendingChanges } from './PendingChanges'
import { Unsent, type UnsentMessage } from './Unsent'

/** The data of the current account on this phone. */
export class LocalAccount {
  private constructor(
    readonly userID: string,
    readonly chatStorage: ChatStorage,
    readonly copies: ConversationCopies,
    readonly unsent: Unsent,
    readonly changes: PendingChanges,
    public self: User,
    private readonly addLocalPaths: (message: Message) => Message,
  ) {}

  static async open(userID: string, connection: Connection, addLocalPaths: (message: Message) => Message): Promise<LocalAccount> {
    const chatStorage = new ChatStorage(userID)
    const [conversations, unsent, changes, self] = await Promise.all([
      chatStorage.get<Conversation[]>('conversations'),
      chatStorage.readAll<UnsentMessage>('unsent'),
      chatStorage.readAll<never>('changes'),
      chatStorage.get<User>('self'),
    ])
    return new LocalAccount(
      userID,
      chatStorage,
      new ConversationCopies(conversations ?? [], chatStorage),
      new Unsent(unsent, (msgID, message) => chatStorage.set(`unsent/${msgID}`, message)),
      new PendingChanges(changes, connection, (name, change) => chatStorage.set(`changes/${name}`, change)),
      self ?? { userID, nickName: '', faceUrl: '', customInfo: {} },
      addLocalPaths,
    )
  }

  setSelf = (self: User) => {
    this.self = self
    this.chatStorage.set('self', self)
  }

  close() {
    this.copies.write()
    this.chatStorage.close()
  }

  /** Adds the draft and the last message that have not reached the service yet. */
  withUnsentData = (conversation: Conversation): Conversation => {
    const { conversationID, lastMessage, isPinned } = conversation
    const unsent = this.unsent.lastOf(conversationID)
    const isLast = !!unsent && (unsent.message.after ?? 0) >= Number(lastMessage?.seq ?? 0)
    const draft = this.changes.draftOf(conversationID)
    const newestTimeMs = 1000 * Math.max(isLast ? unsent.message.timestamp : 0, draft?.draftTimestamp ?? 0)
    return {
      ...conversation,
      ...draft,
      lastMessage: isLast ? { ...unsent.message } : lastMessage && this.addLocalPaths(lastMessage),
      orderKey: Math.max(conversation.orderKey, newestTimeMs + (isPinned ? pinnedKey : 0)),
    }
  }
}
