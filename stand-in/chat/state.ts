import {
  type Application,
  ChatCode,
  ChatError,
  type Content,
  ConversationType,
  type GroupAddOpt,
  type GroupAtInfo,
  groupConversationID,
  type PushMessage,
  type RecvOpt,
  type Role,
  singleConversationID,
  type User,
} from '../../app/platform/chat/protocol'
import { Signal } from '../../app/platform/signal'
import type { Files } from './Files'
import type { Session } from './Session'

export interface ChatAccount {
  user: User
  /** The names that the account has given its friends, by their user ids. */
  friends: Map<string, string>
  blackList: Set<string>
  conversations: Map<string, StoredConversation>
  /** Ids of messages that the account may see because it has opened a merged message with them. */
  merged: Set<string>
  /** The account's private data on messages, by message id. */
  notes: Map<string, { customData?: string; customInt?: number; isDeleted?: boolean }>
  session: Session | null
  push: { token: string; isForeground: boolean }
}

/** The messages of a single chat or a group. The message with `seq` n has index n - 1. */
export interface StoredThread {
  group: StoredGroup | null
  /** The two user ids of a single chat. */
  pair: [string, string] | null
  messages: StoredMessage[]
}

export interface StoredMessage {
  msgID: string
  seq: number
  timestamp: number
  sender: string
  thread: StoredThread
  content: Content
  cloudCustomData: string
  isRevoked: boolean
  /** Ids of users who have read the message. null if the sender wanted no receipts. */
  readers: Set<string> | null
  merged: StoredMessage[]
}

/** An account's view of a thread. */
export interface StoredConversation {
  conversationID: string
  thread: StoredThread
  unread: number
  readSeq: number
  /** The account has cleared its history up to this `seq`. */
  clearedSeq: number
  /** `seq` of the last message before the account left the group. Infinity for members. */
  endSeq: number
  mentions: GroupAtInfo[]
  draftText: string
  draftAt: number
  recvOpt: RecvOpt
  isPinned: boolean
  isHidden: boolean
  activeAt: number
}

export interface StoredMember {
  userID: string
  role: Role
  nameCard: string
  muteUntil: number
}

export interface StoredGroup {
  groupID: string
  groupType: string
  groupName: string
  faceUrl: string
  notification: string
  groupAddOpt: GroupAddOpt
  isAllMuted: boolean
  members: Map<string, StoredMember>
  applications: Application[]
  thread: StoredThread
}

export class ChatState {
  readonly accounts = new Map<string, ChatAccount>()
  readonly groups = new Map<string, StoredGroup>()
  readonly messages = new Map<string, StoredMessage>()
  /** Texts with one of these words are refused. */
  readonly refusedWords = new Set(['刷单返利'])
  /** Pushes for phones that are not connected. */
  readonly offlinePushes = new Signal<{ userID: string; push: PushMessage }>()
  /** Fires when users have joined or left a group. */
  readonly membersChanged = new Signal<StoredGroup>()
  private lastTime = 0

  constructor(readonly files: Files) {}

  /** Returns the time in milliseconds, but never the same value twice, so that later events sort last. */
  uniqueTime(at = Date.now()) {
    this.lastTime = Math.max(this.lastTime + 1, at)
    return this.lastTime
  }

  addUser(user: User): ChatAccount {
    const account: ChatAccount = {
      user,
      friends: new Map(),
      blackList: new Set(),
      conversations: new Map(),
      merged: new Set(),
      notes: new Map(),
      session: null,
      push: { token: '', isForeground: true },
    }
    this.accounts.set(user.userID, account)
    return account
  }

  account(userID: string): ChatAccount {
    const account = this.accounts.get(userID)
    if (!account) throw new ChatError(ChatCode.noSuchUser, '用户不存在')
    return account
  }

  group(groupID: string): StoredGroup {
    const group = this.groups.get(groupID)
    if (!group) throw new ChatError(ChatCode.noSuchGroup, '群组不存在或已解散')
    return group
  }

  message(msgID: string): StoredMessage {
    const message = this.messages.get(msgID)
    if (!message) throw new ChatError(ChatCode.noSuchMessage, '消息不存在')
    return message
  }

  /** Returns the account's conversation with a user. Creates it if there is none. */
  singleConversation(account: ChatAccount, userID: string): StoredConversation {
    const existing = account.conversations.get(singleConversationID(userID))
    if (existing) return existing
    const ownID = account.user.userID
    const partnerConversation = this.account(userID).conversations.get(singleConversationID(ownID))
    return createConversation(
      account,
      singleConversationID(userID),
      partnerConversation?.thread ?? { group: null, pair: [ownID, userID], messages: [] },
    )
  }

  groupConversation = (account: ChatAccount, group: StoredGroup): StoredConversation =>
    account.conversations.get(groupConversationID(group.groupID)) ??
    createConversation(account, groupConversationID(group.groupID), group.thread)
}

function createConversation(account: ChatAccount, conversationID: string, thread: StoredThread): StoredConversation {
  const conversation: StoredConversation = {
    conversationID,
    thread,
    unread: 0,
    readSeq: 0,
    clearedSeq: 0,
    endSeq: Number.POSITIVE_INFINITY,
    mentions: [],
    draftText: '',
    draftAt: 0,
    recvOpt: 0,
    isPinned: false,
    isHidden: true,
    activeAt: 0,
  }
  account.conversations.set(conversationID, conversation)
  return conversation
}

export const conversationTypeOf = (thread: StoredThread) => (thread.group ? ConversationType.group : ConversationType.single)

/** Ids of all users who get a thread's messages. */
export const membersOf = ({ group, pair }: StoredThread): string[] => (group ? [...group.members.keys()] : [...new Set(pair!)])
