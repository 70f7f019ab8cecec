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
import { remoteFileOf } from './phone/remoteFileOf'
import { countUnsent, loadUnsentFileCheck } from './phone/unsentOfAll'
import type { ChatEvents, SessionEvents } from './protocol/events'
import type { EventFrame } from './protocol/frames'
import type { Message } from './protocol/message'
import { ChatCode, ChatError, dataOrThrow, notLoggedIn, success, toChatResponse } from './protocol/response'
import type { Sending, ServiceCalls } from './protocol/serviceCalls'
import type { Transport } from './protocol/transport'
import type { ElemType, ImageType } from './protocol/values'
import { readingOperations } from './reading'
import { MessageFactory } from './sending/MessageFactory'
import { OutgoingFiles } from './sending/OutgoingFiles'
import { Sender } from './sending/Sender'

const noDisk: Disk = () => Promise.reject(new Error('There is no disk to read files from'))

/** A client of the chat service, for one account at a time. */
export function createChatClient(transport: Transport, disk: Disk = noDisk) {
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
  /** The current account's user id, or ''. Set before `account`, which opens asynchronously. */
  let currentUserID = ''
  let pendingOpen = Promise.resolve()
  /** Still delivers the previous account's request to stop its pushes. */
  let logoutConnection: Connection | undefined

  const connection = new Connection(transport, {
    connecting: () => events.session.fire('connecting'),
    connected(user, resumed) {
      account?.setSelf(user)
      // `userID` is for older builds, which read it after a rollback.
      account?.chatStorage.set('session', { userID: user.userID, ...connection.session! })
      events.session.fire('connected')
      if (!resumed || account?.copies.hasServedCachedList) events.conversations.fire('syncFinished')
      if (!resumed || account?.copies.hasServedCachedChat) {
        if (account) account.copies.hasServedCachedChat = false
        events.messages.fire('missed')
      }
      changing.sendQueuedChanges()
      void sender.revokeDropped()
    },
    connectFailed(code, desc) {
      events.session.fire('connectFailed', code, desc)
      sender.resolvePendingSends()
    },
    ended(code) {
      events.session.fire(code === ChatCode.kickedOffline ? 'kickedOffline' : 'userSigExpired')
      sender.resolvePendingSends()
    },
    event(frame) {
      const listeners = events[frame.on] as { fire(name: string, ...values: unknown[]): void }
      listeners.fire(frame.name, ...(account ? applyEvent(account, frame) : frame.values))
    },
  })
  const fileCopies = new FileCopies(disk, (progress) => events.messages.fire('downloadProgress', progress))
  const reading = readingOperations(connection, () => account, withLocalData)
  const changing = changingOperations({
    connection,
    account: () => account,
    fileCopies,
    events: events.messages,
    notifyConversationChanged,
  })
  const files = new OutgoingFiles(disk)
  const uploads = new Uploads(transport)
  const messageFactory = new MessageFactory(files, {
    self: () => account?.self ?? null,
    find: reading.find,
    unsent: (msgID) => account?.unsent.get(msgID),
  })
  const sender = new Sender({
    connection,
    messageFactory,
    files,
    uploads,
    fileCopies,
    account: () => account,
    events: events.messages,
    annotate: changing.annotate,
    notifyConversationChanged,
  })

  /** Adds the paths of local files. Removes a group notice whose `groupID` is not the message's own, because it may be forged. */
  function addLocalPaths(message: Message): Message {
    if (message.groupTipsElem?.groupID !== message.groupID) delete message.groupTipsElem
    return fileCopies.setLocalPaths(message)
  }

  /** Adds what only this phone knows: the paths of local files, and changes by the user that are still pending. */
  function withLocalData(message: Message): Message {
    const { changes } = account ?? {}
    const removal = changes?.removalOf(message.msgID)
    return addLocalPaths({ ...message, ...changes?.annotationsOf(message.msgID), ...(removal && { leaving: removal }) })
  }

  /** Applies an event to the data on this phone. Returns the values for the listeners, with local data added. */
  function applyEvent({ copies, withUnsentData, setSelf }: LocalAccount, { on, name, values }: EventFrame): unknown[] {
    if (on === 'session' && name === 'selfInfoUpdated') setSelf(values[0])
    if (on === 'messages') {
      if (name === 'revoked') void copies.revoke(values[0])
      if (name === 'c2cReceipts') copies.markRead(values[0])
      if (name === 'new') copies.saveMessage(values[0])
      if (name === 'modified') copies.saveIfStored(values[0])
      if (name === 'new' || name === 'modified') return [withLocalData(values[0])]
    }
    if (on !== 'conversations' || (name !== 'new' && name !== 'changed')) return values
    copies.saveConversations(values[0])
    return [values[0].map(withUnsentData)]
  }

  /** Notifies listeners that local data of a conversation has changed. */
  function notifyConversationChanged(conversationID: string) {
    const conversation = account?.copies.get(conversationID)
    if (conversation) events.conversations.fire('changed', [account!.withUnsentData(conversation)])
  }

  /** An operation that only calls the service, without local data or a queue. */
  const serviceCall =
    <Name extends keyof ServiceCalls>(name: Name) =>
    (...values: Parameters<ServiceCalls[Name]>) =>
      connection.call(name, values)

  function openAccount(userID: string): Promise<void> {
    if (currentUserID === userID) return pendingOpen
    if (currentUserID) closeAccount() // not without an account, because `closeAccount` would end a `pause()`
    currentUserID = userID
    pendingOpen = LocalAccount.open(userID, connection, addLocalPaths).then(async (openedAccount) => {
      await fileCopies.open(openedAccount.chatStorage)
      if (currentUserID !== userID) return
      account = openedAccount
      sender.resumePendingSends(account)
      events.session.fire('accountChanged', userID)
    })
    return pendingOpen
  }

  function closeAccount() {
    uploads.clearAccount()
    fileCopies.stop()
    connection.logout()
    connection.resume() // ends a `pause()`, so that the next account can connect
    account?.close()
    account = null
    currentUserID = ''
    sender.resolvePendingSends()
  }

  const logout = async () => {
    const hadAccount = !!currentUserID
    closeAccount()
    if (hadAccount) events.session.fire('accountChanged', '')
    return success(undefined)
  }

  return {
    // Session
    /** Replaces the listener of an earlier call. */
    async init(_appId: number, _logLevel: number, listener: Partial<SessionEvents>) {
      stopListening()
      stopListening = events.session.on(listener)
      return success(true)
    },
    /** Logs out and, with a `businessID`, stops pushes to this phone. Offline, that request is sent after reconnecting. */
    async unInit(businessID: number | null = null) {
      stopListening()
      if (businessID !== null) {
        await pendingOpen
        connection.session ??= (await account?.chatStorage.get('session')) ?? null // an earlier run of the app has stored its session
        logoutConnection = connection.logoutWith('setOfflineConfig', [businessID, ''])
      }
      return logout()
    },
    async login(userID: string, userSig: string) {
      await openAccount(userID)
      if (currentUserID !== userID) return notLoggedIn<void>()
      uploads.setAccount(userID, userSig)
      return connection.login(userID, userSig)
    },
    logout,
    /** Disconnects while the user signs out, so that no unsent message is sent meanwhile. */
    pause: () => connection.pause(),
    /** Ends `pause()`, because the user stays signed in. */
    resume: () => connection.resume(),
    getLoginUser: async () => success(connection.userID),
    getServerTime: serviceCall('getServerTime'),
    /** Adds a listener. If an account is already open, calls `accountChanged` at once. */
    onSession(listener: Partial<SessionEvents>) {
      const unsubscribe = events.session.on(listener)
      if (account) listener.accountChanged?.(account.userID)
      return unsubscribe
    },
    /** Saves pending changes to storage at once, because the app may be closed. */
    saveNow: () => account?.copies.write(),
    /** Logs out, and deletes the chat data and downloads of all accounts from this phone. */
    async forgetAccounts() {
      await logout()
      await Promise.all([phoneStore.clear(), fileCopies.removeAll().catch(() => {})])
    },

    // Users and friends
    getUsersInfo: reading.getUsersInfo,
    getUserStatus: serviceCall('getUserStatus'),
    getFriendList: reading.getFriendList,
    getBlackList: reading.getBlackList,
    getFriendsInfo: reading.getFriendsInfo,
    getFriendApplicationList: serviceCall('getFriendApplicationList'),
    onFriends: events.friends.on,

    // Conversations
    getConversationList: reading.getConversationList,
    getConversation: reading.getConversation,
    getTotalUnreadCount: reading.getTotalUnreadCount,
    pinConversation: serviceCall('pinConversation'),
    setConversationDraft: changing.setConversationDraft,
    deleteConversation: changing.deleteConversation,
    markC2CRead: changing.markC2CRead,
    markGroupRead: changing.markGroupRead,
    markAllRead: serviceCall('markAllRead'),
    onConversations: events.conversations.on,

    // Groups
    getGroupsInfo: reading.getGroupsInfo,
    setGroupInfo: serviceCall('setGroupInfo'),
    getGroupMemberList: serviceCall('getGroupMemberList'),
    getGroupMembersInfo: reading.getGroupMembersInfo,
    searchGroupMembers: serviceCall('searchGroupMembers'),
    setGroupMemberInfo: serviceCall('setGroupMemberInfo'),
    muteGroupMember: serviceCall('muteGroupMember'),
    setGroupMemberRole: serviceCall('setGroupMemberRole'),
    kickGroupMember: serviceCall('kickGroupMember'),
    inviteUserToGroup: serviceCall('inviteUserToGroup'),
    transferGroupOwner: serviceCall('transferGroupOwner'),
    quitGroup: serviceCall('quitGroup'),
    dismissGroup: serviceCall('dismissGroup'),
    setGroupReceiveOpt: serviceCall('setGroupReceiveOpt'),
    getGroupApplicationList: serviceCall('getGroupApplicationList'),
    acceptGroupApplication: serviceCall('acceptGroupApplication'),
    refuseGroupApplication: serviceCall('refuseGroupApplication'),
    onGroups: events.groups.on,

    // Making and sending messages
    createText: (text: string) => toChatResponse(() => messageFactory.text(text)),
    createTextAt: (text: string, userIDs: string[]) => toChatResponse(() => messageFactory.text(text, userIDs)),
    createCustom: (data: string) => toChatResponse(() => messageFactory.custom(data)),
    createFace: (index: number, data: string) => toChatResponse(() => messageFactory.face(index, data)),
    createImage: (path: string) => toChatResponse(() => messageFactory.image(path)),
    createSound: (path: string, seconds: number) => toChatResponse(() => messageFactory.sound(path, seconds)),
    createVideo: (path: string, type: string, seconds: number, snapshotPath: string) =>
      toChatResponse(() => messageFactory.video(path, type, seconds, snapshotPath)),
    createFile: (path: string, fileName: string) => toChatResponse(() => messageFactory.file(path, fileName)),
    createForward: (msgID: string) => toChatResponse(() => messageFactory.forward(msgID)),
    createMerger: (msgIDs: string[], title: string, abstractList: string[], compatibleText: string) =>
      toChatResponse(() => messageFactory.merger(msgIDs, title, abstractList, compatibleText)),
    sendMessage: (sending: Sending) => sender.send(sending),
    /** Retries a refused message under the same id, so that it can't arrive twice. */
    sendAgain: (msgID: string) => sender.sendAgain(msgID),
    /** The number of messages that wait to be sent or revoked, of all accounts on this phone. */
    unsentCount: () => countUnsent(),
    /** Resolves to a function that tells whether an unsent message uses the file at a path. */
    loadUnsentFileCheck: () => loadUnsentFileCheck(),

    // Reading and changing messages
    getHistoryMessageList: reading.getHistoryMessageList,
    findMessages: reading.findMessages,
    searchLocalMessages: reading.searchLocalMessages,
    modifyMessage: (message: Message) =>
      toChatResponse(async () => {
        const { code, message: changedMessage } = dataOrThrow(await connection.call('modifyMessage', [message]))
        return { code, message: withLocalData(changedMessage) }
      }),
    revokeMessage: changing.revokeMessage,
    deleteMessages: changing.deleteMessages,
    deleteMessageFromLocalStorage: changing.deleteMessageFromLocalStorage,
    clearC2CHistory: changing.clearC2CHistory,
    clearGroupHistory: changing.clearGroupHistory,
    setLocalCustomData: changing.setLocalCustomData,
    setLocalCustomInt: changing.setLocalCustomInt,
    translateText: serviceCall('translateText'),
    sendReadReceipts: serviceCall('sendReadReceipts'),
    getReadReceipts: serviceCall('getReadReceipts'),
    getGroupReadMembers: serviceCall('getGroupReadMembers'),
    getMessageOnlineUrl: (msgID: string) =>
      toChatResponse(async () => {
        const { imageElem, soundElem, videoElem, fileElem } = await reading.find(msgID)
        return { imageElem, soundElem, videoElem, fileElem }
      }),
    /** Resolves when the download starts. `downloadProgress` events report the rest. */
    downloadMessage: (msgID: string, elemType: ElemType, imageType: ImageType, isSnapshot: boolean) =>
      toChatResponse(async () => {
        const remoteFile = remoteFileOf(await reading.find(msgID), elemType, imageType, isSnapshot)
        if (!remoteFile?.url) throw new ChatError(ChatCode.noSuchMessage, '消息没有可下载的文件')
        void fileCopies.download(remoteFile, { msgID, elemType, imageType, isSnapshot })
      }),
    downloadMergerMessage: (msgID: string) =>
      toChatResponse(async () => dataOrThrow(await connection.call('downloadMergerMessage', [msgID])).map(addLocalPaths)),
    onMessages: events.messages.on,

    calls: callingService,

    /** Used by `chatPush` only. */
    push: { setOfflineConfig: serviceCall('setOfflineConfig'), setForeground: serviceCall('setForeground'), on: events.push.on },

    /** Lets tests fire events as if the service had sent them. */
    events,
    /** Checks the connection or, after a change of network, replaces it. */
    wake(isNewNetwork: boolean) {
      serverClock.wake()
      for (const target of [connection, uploads, logoutConnection]) target?.wake(isNewNetwork)
    },
  }
}

export type ChatClient = ReturnType<typeof createChatClient>
