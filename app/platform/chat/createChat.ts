import { serverClock } from '../serverClock'
import { SignalGroup } from '../signal'
import { callingService } from './callingService'
import { changingOperations } from './changing'
import { Connection } from './line/Connection'
import { Uploads } from './line/Uploads'
import type { Disk } from './phone/disk'
import { FileCopies } from './phone/FileCopies'
import { LocalAccount } from './phone/LocalAccount'
import { phoneStore } from './phone/PhoneStore'
import { sourceOf } from './phone/sourceOf'
import { countUnsent, unsentNeeds } from './phone/unsentOfAll'
import { answered, ChatCode, ChatRefusal, dataOrThrow, notLoggedIn, success } from './protocol/answer'
import type { Conversation } from './protocol/conversation'
import type { ChatEvents, SessionEvents } from './protocol/events'
import type { EventFrame } from './protocol/frames'
import type { Message } from './protocol/message'
import type { Receipt, User } from './protocol/records'
import type { Sending, ServiceCalls } from './protocol/serviceCalls'
import type { Transport } from './protocol/transport'
import type { ElemType, ImageType } from './protocol/values'
import { readingOperations } from './reading'
import { Making } from './sending/Making'
import { OwnFiles } from './sending/OwnFiles'
import { Sender } from './sending/Sender'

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
  let stopListening = () => {}
  let account: LocalAccount | null = null
  /** Whose account is held, or will be in a moment: it takes that long to open. */
  let heldID = ''
  let opening = Promise.resolve()
  /** Takes the last word of the account before to the service. */
  let farewell: Connection | undefined

  const connection = new Connection(transport, {
    connecting: () => events.session.fire('connecting'),
    connected(user, resumed) {
      account?.know(user)
      account?.notebook.set('session', connection.session)
      events.session.fire('connected')
      if (!resumed || account?.copies.hasStoodIn) events.conversations.fire('syncFinished')
      if (!resumed || account?.copies.isPageOwed) events.messages.fire('missed')
      changing.catchUp()
      void sender.takeBackDropped()
    },
    connectFailed(code, desc) {
      events.session.fire('connectFailed', code, desc)
      sender.leaveToThemselves()
    },
    ended(code) {
      events.session.fire(code === ChatCode.kickedOffline ? 'kickedOffline' : 'userSigExpired')
      sender.leaveToThemselves()
    },
    event({ on, name, values }: EventFrame) {
      const listeners = events[on] as { fire(name: string, ...values: unknown[]): void }
      listeners.fire(name, ...(account ? heard(account, `${on}.${name}`, values) : values))
    },
  })
  const fileCopies = new FileCopies(disk, (progress) => events.messages.fire('downloadProgress', progress))
  const reading = readingOperations(connection, () => account, seen)
  const changing = changingOperations({ connection, account: () => account, fileCopies, events: events.messages, tell })
  const files = new OwnFiles(disk)
  const uploads = new Uploads(transport)
  const making = new Making(files, { self: () => account?.self ?? null, find: reading.find, unsent: (msgID) => account?.unsent.get(msgID) })
  const sender = new Sender({ connection, making, files, uploads, fileCopies, account: () => account, events: events.messages, tell })

  /** What happens to a group is told there alone: whoever passes it on elsewhere gives their words for the service's. */
  function fill(message: Message): Message {
    if (message.groupTipsElem?.groupID !== message.groupID) delete message.groupTipsElem
    return fileCopies.fill(message)
  }

  /** A message as the user sees it: with the files that are here, and with what the service has yet to hear. */
  function seen(message: Message): Message {
    const leaving = account?.changes.leavingOf(message.msgID)
    return fill(leaving ? { ...message, leaving } : message)
  }

  /** Notes what has happened, and answers with it as the listeners hear it. */
  function heard({ copies, shown, know }: LocalAccount, event: string, values: unknown[]): unknown[] {
    const [value] = values
    if (event === 'session.selfInfoUpdated') know(value as User)
    if (event === 'messages.revoked') void copies.revoke(value as string)
    if (event === 'messages.c2cReceipts') copies.markRead(value as Receipt[])
    if (event === 'messages.new') copies.takeMessage(value as Message)
    if (event === 'messages.modified') copies.takeChange(value as Message)
    if (event === 'messages.new' || event === 'messages.modified') return [seen(value as Message)]
    if (event !== 'conversations.new' && event !== 'conversations.changed') return values
    copies.take(value as Conversation[])
    return [(value as Conversation[]).map(shown)]
  }

  /** A conversation has changed on this phone. */
  function tell(conversationID: string) {
    const conversation = account?.copies.get(conversationID)
    if (conversation) events.conversations.fire('changed', [account!.shown(conversation)])
  }

  /** An operation that the service alone carries out. */
  const ask =
    <Name extends keyof ServiceCalls>(name: Name) =>
    (...values: Parameters<ServiceCalls[Name]>) =>
      connection.call(name, values)

  function hold(userID: string): Promise<void> {
    if (heldID === userID) return opening
    release()
    heldID = userID
    opening = LocalAccount.open(userID, connection, fill).then(async (opened) => {
      await fileCopies.open(opened.notebook)
      if (heldID !== userID) return
      account = opened
      sender.begin(account)
      events.session.fire('accountChanged', userID)
    })
    return opening
  }

  function release() {
    uploads.leave()
    fileCopies.stop()
    connection.logout()
    connection.goOn() // with whoever logs in next
    account?.close()
    account = null
    heldID = ''
    sender.leaveToThemselves()
  }

  const logout = async () => {
    const wasHeld = !!heldID
    release()
    if (wasHeld) events.session.fire('accountChanged', '')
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
    /** With a business id, its pushes to this phone end too: without a line, as soon as there is one. */
    async unInit(businessID: number | null = null) {
      stopListening()
      if (businessID !== null) {
        await opening
        connection.session ??= (await account?.notebook.get('session')) ?? null // this run may have had no line yet
        farewell = connection.logoutWith('setOfflineConfig', [businessID, ''])
      }
      return logout()
    },
    async login(userID: string, userSig: string) {
      await hold(userID)
      if (heldID !== userID) return notLoggedIn<void>()
      uploads.enter(userID, userSig)
      return connection.login(userID, userSig)
    },
    logout,
    /** The user is signing out: what has not arrived stays here, though the line may come back at any moment. */
    pause: () => connection.rest(),
    /** The user stays after all. */
    goOn: () => connection.goOn(),
    getLoginUser: async () => success(connection.userID),
    getServerTime: ask('getServerTime'),
    /** Also tells the listener at once whose account is held. */
    onSession(listener: Partial<SessionEvents>) {
      const forget = events.session.on(listener)
      if (account) listener.accountChanged?.(account.userID)
      return forget
    },
    /** Writes down at once what this phone knows: the app may end. */
    keep: () => account?.copies.write(),
    /** Removes all that accounts have left on this phone. */
    async forgetAccounts() {
      await logout()
      await Promise.all([phoneStore.clear(), fileCopies.removeAll().catch(() => {})])
    },

    // Users and friends
    getUsersInfo: reading.getUsersInfo,
    getUserStatus: ask('getUserStatus'),
    getFriendList: reading.getFriendList,
    getBlackList: reading.getBlackList,
    getFriendsInfo: reading.getFriendsInfo,
    getFriendApplicationList: ask('getFriendApplicationList'),
    onFriends: events.friends.on,

    // Conversations
    getConversationList: reading.getConversationList,
    getConversation: reading.getConversation,
    getTotalUnreadCount: reading.getTotalUnreadCount,
    pinConversation: ask('pinConversation'),
    setConversationDraft: changing.setConversationDraft,
    deleteConversation: changing.deleteConversation,
    markC2CRead: changing.markC2CRead,
    markGroupRead: changing.markGroupRead,
    markAllRead: ask('markAllRead'),
    onConversations: events.conversations.on,

    // Groups
    getGroupsInfo: reading.getGroupsInfo,
    setGroupInfo: ask('setGroupInfo'),
    getGroupMemberList: ask('getGroupMemberList'),
    getGroupMembersInfo: reading.getGroupMembersInfo,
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
    sendMessage: (sending: Sending) => sender.send(sending),
    /** Sends a message that was refused once more, as the same message: it can't arrive twice. */
    sendAgain: (msgID: string) => sender.sendAgain(msgID),
    /** How many messages of this phone's accounts wait to be sent, or taken back. */
    unsentCount: () => countUnsent(),
    /** Tells of a file whether one of these messages is made from it. */
    unsentNeeds: () => unsentNeeds(),

    // Reading and changing messages
    getHistoryMessageList: reading.getHistoryMessageList,
    findMessages: reading.findMessages,
    searchLocalMessages: reading.searchLocalMessages,
    modifyMessage: (message: Message) =>
      answered(async () => {
        const { code, message: changed } = dataOrThrow(await connection.call('modifyMessage', [message]))
        return { code, message: seen(changed) }
      }),
    revokeMessage: changing.revokeMessage,
    deleteMessages: changing.deleteMessages,
    deleteMessageFromLocalStorage: changing.deleteMessageFromLocalStorage,
    clearC2CHistory: changing.clearC2CHistory,
    clearGroupHistory: changing.clearGroupHistory,
    setLocalCustomData: changing.setLocalCustomData,
    setLocalCustomInt: changing.setLocalCustomInt,
    translateText: ask('translateText'),
    sendReadReceipts: ask('sendReadReceipts'),
    getReadReceipts: ask('getReadReceipts'),
    getGroupReadMembers: ask('getGroupReadMembers'),
    getMessageOnlineUrl: (msgID: string) =>
      answered(async () => {
        const { imageElem, soundElem, videoElem, fileElem } = await reading.find(msgID)
        return { imageElem, soundElem, videoElem, fileElem }
      }),
    /** Answers when the download has begun; `downloadProgress` tells the rest. */
    downloadMessage: (msgID: string, elemType: ElemType, imageType: ImageType, isSnapshot: boolean) =>
      answered(async () => {
        const source = sourceOf(await reading.find(msgID), elemType, imageType, isSnapshot)
        if (!source?.url) throw new ChatRefusal(ChatCode.noSuchMessage, '消息没有可下载的文件')
        void fileCopies.download(source, { msgID, elemType, imageType, isSnapshot })
      }),
    downloadMergerMessage: (msgID: string) =>
      answered(async () => dataOrThrow(await connection.call('downloadMergerMessage', [msgID])).map(fill)),
    onMessages: events.messages.on,

    calls: callingService,

    /** What `chatPush` stands on. */
    push: { setOfflineConfig: ask('setOfflineConfig'), setForeground: ask('setForeground'), on: events.push.on },

    /** With these a test plays the service. */
    events,
    /** Makes sure of the connection; after a change of network, by a new one. */
    wake(isNewNetwork: boolean) {
      serverClock.wake()
      for (const line of [connection, uploads, farewell]) line?.wake(isNewNetwork)
    },
  }
}

export type Chat = ReturnType<typeof createChat>
