import type { Connection } from '../line/Connection'
import { type Conversation, pinnedKey } from '../protocol/conversation'
import type { Message } from '../protocol/message'
import type { User } from '../protocol/records'
import { ConversationCopies } from './ConversationCopies'
import { Notebook } from './Notebook'
import { PendingChanges } from './PendingChanges'
import { Unsent, type UnsentMessage } from './Unsent'

/** The data of the current account on this phone. */
export class LocalAccount {
  private constructor(
    readonly userID: string,
    readonly notebook: Notebook,
    readonly copies: ConversationCopies,
    readonly unsent: Unsent,
    readonly changes: PendingChanges,
    public self: User,
    private readonly fill: (message: Message) => Message,
  ) {}

  /** `fill` adds the paths of local files to a message. */
  static async open(userID: string, connection: Connection, fill: (message: Message) => Message): Promise<LocalAccount> {
    const notebook = new Notebook(userID)
    const [conversations, unsent, changes, self] = await Promise.all([
      notebook.get<Conversation[]>('conversations'),
      notebook.readAll<UnsentMessage>('unsent'),
      notebook.readAll<never>('changes'),
      notebook.get<User>('self'),
    ])
    return new LocalAccount(
      userID,
      notebook,
      new ConversationCopies(conversations ?? [], notebook),
      new Unsent(unsent, (msgID, message) => notebook.set(`unsent/${msgID}`, message)),
      new PendingChanges(changes, connection, (name, change) => notebook.set(`changes/${name}`, change)),
      self ?? { userID, nickName: '', faceUrl: '', customInfo: {} },
      fill,
    )
  }

  know = (self: User) => {
    this.self = self
    this.notebook.set('self', self)
  }

  close() {
    this.copies.write()
    this.notebook.close()
  }

  /** Adds the draft and the last message that have not reached the service yet. */
  shown = (conversation: Conversation): Conversation => {
    const { conversationID, lastMessage, isPinned } = conversation
    const unsent = this.unsent.lastOf(conversationID)
    const isLast = !!unsent && (unsent.message.after ?? 0) >= Number(lastMessage?.seq ?? 0)
    const draft = this.changes.draftOf(conversationID)
    const newest = 1000 * Math.max(isLast ? unsent.message.timestamp : 0, draft?.draftTimestamp ?? 0)
    return {
      ...conversation,
      ...draft,
      lastMessage: isLast ? { ...unsent.message } : lastMessage && this.fill(lastMessage),
      orderKey: Math.max(conversation.orderKey, newest + (isPinned ? pinnedKey : 0)),
    }
  }
}
