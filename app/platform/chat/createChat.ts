import { SignalGroup } from '../signal'
import { answered, type ChatAnswer, ChatCode, ChatRefusal, dataOf, failure, success } from './answer'
import type { HistoryPage, HistoryQuery, MessageSearch, Sending, ServiceCalls } from './calls'
import { Connection } from './connection'
import type { Disk } from './disk'
import type { ChatEvents, SessionEvents } from './events'
import type { EventFrame } from './frames'
import { LocalCopies, sourceOf } from './LocalCopies'
import { Making } from './making'
import { conversationIDOf, type Message } from './message'
import type { Conversation, User } from './records'
import { Sender } from './Sender'
import type { Transport } from './transport'
import { Unsent } from './Unsent'
import { type ElemType, groupConversationID, type ImageType, singleConversationID } from './values'

const noDisk: Disk = () => Promise.reject(new Error('There is no disk to read files from'))

/** A client of the chat service, for one account at a time. */
export function createChat(transport: Transport, disk: Disk = noDisk) {
  const events = {
    session: new SignalGroup<ChatEvents['session']>(),
    friends: new SignalGroup<ChatEvents['friends']>(),
    conversations: new SignalGroup<ChatEvents['conversations']>(),
    groups: new SignalGroup<ChatEvents['groups']>(),
    messages: new SignalGroup<ChatEvents['messages']>(),
    push: new SignalGroup<ChatEvents['push']>(),
  }
  let self: User | null = null
  let stopListening = () => {}
  /** The number of the newest message known of each conversation. */
  const newest = new Map<string, number>()

  const connection = new Connection(transport, {
    connecting: () => events.session.fire('connecting'),
    connected(user, gap) {
      self = user
      events.session.fire('connected')
      if (gap) events.conversations.fire('syncFinished')
      void sender.settle()
    },
    connectFailed: (code, desc) => events.session.fire('connectFailed', code, desc),
    ended: (code) => events.session.fire(code === ChatCode.kickedOffline ? 'kickedOffline' : 'userSigExpired'),
    event({ on, name, values }: EventFrame) {
      if (on === 'messages' && (name === 'new' || name === 'modified')) take(values[0] as Message)
      if (on === 'conversations' && (name === 'new' || name === 'changed')) takeLast(values[0] as Conversation[])
      if (on === 'session' && name === 'selfInfoUpdated') self = values[0] as User
      const listeners = events[on] as { fire(name: string, ...values: unknown[]): void }
      listeners.fire(name, ...values)
    },
  })
  const copies = new LocalCopies(disk, (progress) => events.messages.fire('downloadProgress', progress))
  const unsent = new Unsent()
  const making = new Making(disk, () => self, find)
  const sender = new Sender(connection, making, unsent, events.messages, (conversationID) => newest.get(conversationID) ?? 0)

  function take(message: Message): Message {
    const conversationID = conversationIDOf(message)
    newest.set(conversationID, Math.max(newest.get(conversationID) ?? 0, Number(message.seq)))
    return copies.fill(message)
  }

  function takeLast(conversations: Conversation[]) {
    for (const { lastMessage } of conversations) if (lastMessage) take(lastMessage)
  }

  /** An operation that the service alone carries out. */
  const ask =
    <Name extends keyof ServiceCalls>(name: Name) =>
    (...values: Parameters<ServiceCalls[Name]>) =>
      connection.call(name, values)

  async function findAll(msgIDs: string[]): Promise<Message[]> {
    const asked = msgIDs.filter((msgID) => !unsent.find(msgID))
    const found = asked.length ? dataOf(await connection.call('findMessages', [asked])).map(take) : []
    return msgIDs.flatMap((msgID) => unsent.find(msgID) ?? found.find((message) => message.msgID === msgID) ?? [])
  }

  async function find(msgID: string): Promise<Message> {
    const [message] = await findAll([msgID])
    if (!message) throw new ChatRefusal(ChatCode.noSuchMessage, '消息不存在')
    return message
  }

  async function remove(msgIDs: string[]): Promise<ChatAnswer> {
    const sent = msgIDs.filter((msgID) => !unsent.find(msgID))
    const answer = sent.length ? await connection.call('deleteMessages', [sent]) : success(undefined)
    if (answer.code === ChatCode.success) unsent.drop(({ msgID }) => msgIDs.includes(msgID))
    return answer
  }

  async function clear(answer: Promise<ChatAnswer>, conversationID: string): Promise<ChatAnswer> {
    const { code } = await answer
    if (code === ChatCode.success) unsent.drop((message) => conversationIDOf(message) === conversationID)
    return answer
  }

  const logout = async () => {
    connection.logout()
    self = null
    return success(undefined)
  }

  return {
    // Session
    /** The listener takes the place of an earlier one. */
    async init(_appId: number, _logLevel: number, listener: Partial<SessionEvents>) {
      stopListening()
      stopListening = events.session.on(listener)
      return success(true)
    },
    async unInit() {
      stopListening()
      return logout()
    },
    async login(userID: string, userSig: string) {
      if (self?.userID !== userID) newest.clear()
      unsent.open(userID)
      copies.look().catch(() => {}) // without a disk there are none
      return connection.login(userID, userSig)
    },
    logout,
    getLoginUser: async () => success(connection.userID),
    getServerTime: ask('getServerTime'),

    // Users and friends
    getUsersInfo: ask('getUsersInfo'),
    getUserStatus: ask('getUserStatus'),
    getFriendList: ask('getFriendList'),
    getBlackList: ask('getBlackList'),
    getFriendsInfo: ask('getFriendsInfo'),
    getFriendApplicationList: ask('getFriendApplicationList'),
    onFriends: events.friends.on,

    // Conversations
    async getConversationList(nextSeq: string, count: number) {
      const answer = await connection.call('getConversationList', [nextSeq, count])
      takeLast(answer.data?.list ?? [])
      return answer
    },
    getConversation: ask('getConversation'),
    getTotalUnreadCount: ask('getTotalUnreadCount'),
    pinConversation: ask('pinConversation'),
    setConversationDraft: ask('setConversationDraft'),
    deleteConversation: ask('deleteConversation'),
    markC2CRead: ask('markC2CRead'),
    markGroupRead: ask('markGroupRead'),
    markAllRead: ask('markAllRead'),
    onConversations: events.conversations.on,

    // Groups
    getGroupsInfo: ask('getGroupsInfo'),
    setGroupInfo: ask('setGroupInfo'),
    getGroupMemberList: ask('getGroupMemberList'),
    getGroupMembersInfo: ask('getGroupMembersInfo'),
    searchGroupMembers: ask('searchGroupMembers'),
    setGroupMemberInfo: ask('setGroupMemberInfo'),
    muteGroupMember: ask('muteGroupMember'),
    setGroupMemberRole: ask('setGroupMemberRole'),
    kickGroupMember: ask('kickGroupMember'),
    inviteUserToGroup: ask('inviteUserToGroup'),
    transferGroupOwner: ask('transferGroupOwner'),
    quitGroup: ask('quitGroup'),
    dismissGroup: ask('dismissGroup'),
    setGroupReceiveOpt: ask('setGroupReceiveOpt'),
    getGroupApplicationList: ask('getGroupApplicationList'),
    acceptGroupApplication: ask('acceptGroupApplication'),
    refuseGroupApplication: ask('refuseGroupApplication'),
    onGroups: events.groups.on,

    // Making and sending messages
    createText: (text: string) => answered(() => making.text(text)),
    createTextAt: (text: string, userIDs: string[]) => answered(() => making.text(text, userIDs)),
    createCustom: (data: string) => answered(() => making.custom(data)),
    createFace: (index: number, data: string) => answered(() => making.face(index, data)),
    createImage: (path: string) => answered(() => making.image(path)),
    createSound: (path: string, seconds: number) => answered(() => making.sound(path, seconds)),
    createVideo: (path: string, type: string, seconds: number, snapshotPath: string) =>
      answered(() => making.video(path, type, seconds, snapshotPath)),
    createFile: (path: string, fileName: string) => answered(() => making.file(path, fileName)),
    createForward: (msgID: string) => answered(() => making.forward(msgID)),
    createMerger: (msgIDs: string[], title: string, abstractList: string[], compatibleText: string) =>
      answered(() => making.merger(msgIDs, title, abstractList, compatibleText)),
    sendMessage: async (sending: Sending) => {
      const answer = await sender.send(sending)
      if (answer.data) take(answer.data)
      return answer
    },

    // Reading and changing messages
    getHistoryMessageList: (query: HistoryQuery) =>
      answered(async (): Promise<HistoryPage> => {
        const page = dataOf(await connection.call('getHistoryMessageList', [unsent.place(query)]))
        return { ...page, messageList: unsent.weave({ ...page, messageList: page.messageList.map(take) }, query) }
      }),
    findMessages: (msgIDs: string[]) => answered(() => findAll(msgIDs)),
    searchLocalMessages: (search: MessageSearch) =>
      answered(async () => {
        const { count, messages } = dataOf(await connection.call('searchLocalMessages', [search]))
        return { count, messages: messages.map(copies.fill) }
      }),
    modifyMessage: ask('modifyMessage'),
    revokeMessage: ask('revokeMessage'),
    deleteMessages: remove,
    deleteMessageFromLocalStorage: (msgID: string) => remove([msgID]),
    clearC2CHistory: (userID: string) => clear(connection.call('clearC2CHistory', [userID]), singleConversationID(userID)),
    clearGroupHistory: (groupID: string) => clear(connection.call('clearGroupHistory', [groupID]), groupConversationID(groupID)),
    setLocalCustomData: ask('setLocalCustomData'),
    setLocalCustomInt: ask('setLocalCustomInt'),
    translateText: ask('translateText'),
    sendReadReceipts: ask('sendReadReceipts'),
    getReadReceipts: ask('getReadReceipts'),
    getGroupReadMembers: ask('getGroupReadMembers'),
    getMessageOnlineUrl: (msgID: string) =>
      answered(async () => {
        const { imageElem, soundElem, videoElem, fileElem } = await find(msgID)
        return { imageElem, soundElem, videoElem, fileElem }
      }),
    /** Answers when the download has begun; `downloadProgress` tells the rest. */
    downloadMessage: (msgID: string, elemType: ElemType, imageType: ImageType, isSnapshot: boolean) =>
      answered(async () => {
        const source = sourceOf(await find(msgID), elemType, imageType, isSnapshot)
        if (!source?.url) throw new ChatRefusal(ChatCode.noSuchMessage, '消息没有可下载的文件')
        void copies.download(source, { msgID, elemType, imageType, isSnapshot })
      }),
    downloadMergerMessage: (msgID: string) =>
      answered(async () => dataOf(await connection.call('downloadMergerMessage', [msgID])).map(copies.fill)),
    onMessages: events.messages.on,

    calls: {
      /** Nothing here carries a voice or a picture between two phones. */
      isPresent: async () => success(false),
      call: async (_call: { type: 'video' | 'audio'; userIDs: string[]; groupID: string }) =>
        failure<void>(ChatCode.notAllowed, '暂不支持音视频通话'),
    },

    /** What `chatPush` stands on. */
    push: { setOfflineConfig: ask('setOfflineConfig'), setForeground: ask('setForeground'), on: events.push.on },

    /** With these a test plays the service. */
    events,
    /** Makes sure of the connection; after a change of network, by a new one. */
    wake: (isNewNetwork: boolean) => connection.wake(isNewNetwork),
  }
}

export type Chat = ReturnType<typeof createChat>
