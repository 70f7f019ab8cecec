import { wait } from '../wait'
import type { Connection } from './line/Connection'
import type { LocalAccount } from './phone/LocalAccount'
import { containsKeyword } from './protocol/containsKeyword'
import { type Conversation, newConversation } from './protocol/conversation'
import { conversationIDOf, type Message } from './protocol/message'
import { ChatCode, ChatError, type ChatResponse, dataOrThrow, isFromService, success, toChatResponse } from './protocol/response'
import type { HistoryPage, HistoryQuery, MessageSearch, ServiceCalls } from './protocol/serviceCalls'
import { MessageStatus } from './protocol/values'

const preloadLimits = { conversations: 20, messages: 20, afterMs: 2000 }
/** Includes reconnects. After them, a page must still have time to arrive over a slow connection. */
const pageTimeoutMs = 30_000

type ResponseOf<Name extends keyof ServiceCalls> = ReturnType<ServiceCalls[Name]>

interface LocalFallback<Name extends keyof ServiceCalls> {
  /** Returns this phone's copy of the data, if there is one. */
  readLocal(account: LocalAccount): Promise<ResponseOf<Name> | null | undefined>
  /** Saves the response on this phone. */
  save?(account: LocalAccount, data: ResponseOf<Name>): void
  /**
   * Whether the request is repeated after a disconnect. If not, the caller gets a failure after the reconnect, because
   * `syncFinished` then makes the caller send a new request.
   */
  survivesDisconnect?: boolean
  timeoutMs?: number
}

/** Reads from the service or, if it can't be reached, from this phone. */
export function readingOperations(
  connection: Connection,
  account: () => LocalAccount | null,
  withLocalData: (message: Message) => Message,
) {
  /** Falls back to local data only if the service can't be reached, not if it refuses the request. */
  async function read<Name extends keyof ServiceCalls>(
    name: Name,
    values: Parameters<ServiceCalls[Name]>,
    { readLocal, save, survivesDisconnect = true, timeoutMs }: LocalFallback<Name>,
  ): Promise<ChatResponse<ResponseOf<Name>>> {
    const localAccount = account()
    if (!localAccount) return connection.call(name, values)
    const isUnreachable = connection.hasFailedToConnect || (!survivesDisconnect && !connection.isReady)
    let response = isUnreachable
      ? null
      : await connection.call(name, values, { failsOffline: true, failsOnDisconnect: !survivesDisconnect, timeoutMs })
    if (!response || !isFromService(response)) {
      const localData = await readLocal(localAccount)
      if (localData) return success(localData)
    }
    if (!response || response.code === ChatCode.disconnected) {
      if (!survivesDisconnect) return connection.failAfterReconnect()
      response = await connection.call(name, values)
    }
    if (response.code === ChatCode.success) save?.(localAccount, response.data!)
    return response
  }

  /** An operation whose last response is cached for offline use. */
  const createCachedCall =
    <Name extends keyof ServiceCalls>(name: Name) =>
    (...values: Parameters<ServiceCalls[Name]>) => {
      const recordName = `answers/${name}/${JSON.stringify(values)}`
      return read(name, values, {
        readLocal: ({ chatStorage }) => chatStorage.get<ResponseOf<Name>>(recordName),
        save: ({ chatStorage }, data) => chatStorage.set(recordName, data),
      })
    }

  async function findAll(msgIDs: string[]): Promise<Message[]> {
    const findUnsent = (msgID: string) => account()?.unsent.get(msgID)?.message
    const sentIDs = msgIDs.filter((msgID) => !findUnsent(msgID))
    const sentMessages = sentIDs.length
      ? dataOrThrow(await read('findMessages', [sentIDs], { readLocal: ({ copies }) => copies.find(sentIDs) })).map(withLocalData)
      : []
    return msgIDs.flatMap((msgID) => structuredClone(findUnsent(msgID)) ?? sentMessages.find((message) => message.msgID === msgID) ?? [])
  }

  async function loadHistory(query: HistoryQuery): Promise<HistoryPage> {
    const localAccount = account()
    if (!localAccount) return dataOrThrow(await connection.call('getHistoryMessageList', [query]))
    const conversationID = conversationIDOf({ userID: query.userID ?? null, groupID: query.groupID ?? null })
    const readLocal = () => localAccount.copies.history(conversationID, query)
    const readInstead = async () => {
      const { copies } = localAccount
      copies.hasServedCachedChat ||= (query.lastMsgSeq ?? -1) < 0 // even if none are stored, or the chat could stay empty
      const page = await readLocal()
      copies.hasServedCachedChat ||= page !== null
      return page
    }
    const loadFromService = async () => {
      const savePage = localAccount.copies.expectPage(conversationID, query)
      const save = (_: LocalAccount, page: HistoryPage) => savePage(page)
      return dataOrThrow(await read('getHistoryMessageList', [query], { readLocal: readInstead, save, timeoutMs: pageTimeoutMs }))
    }
    const page = query.source === 'cloud' ? await loadFromService() : ((await readLocal()) ?? { messageList: [], isFinished: false })
    return { ...page, messageList: localAccount.unsent.mergeInto(page.messageList.map(withLocalData), query) }
  }

  /** Merges unsent messages and changes into a response. */
  function mergeLocal<Data>(response: ChatResponse<Data>, addLocal: (account: LocalAccount, data: Data) => Data): ChatResponse<Data> {
    const localAccount = account()
    return response.data && localAccount ? { ...response, data: addLocal(localAccount, response.data) } : response
  }

  /** Loads the newest messages of the first conversations, so that they open without waiting. */
  async function preload(localAccount: LocalAccount, conversations: Conversation[]) {
    await wait(preloadLimits.afterMs)
    for (const { conversationID, userID, groupID, lastMessage } of conversations.slice(0, preloadLimits.conversations)) {
      if (localAccount !== account() || !connection.isReady) return
      if (!lastMessage || (await localAccount.copies.messages(conversationID)).some(({ msgID }) => msgID === lastMessage.msgID)) continue
      const peer = { userID: userID ?? undefined, groupID: groupID ?? undefined }
      const query: HistoryQuery = { ...peer, count: preloadLimits.messages, direction: 'older', source: 'cloud' }
      const savePage = localAccount.copies.expectPage(conversationID, query)
      const { data } = await connection.call('getHistoryMessageList', [query])
      if (data) savePage(data)
    }
  }

  return {
    /** Returns the local list until the connection is ready. `syncFinished` then asks listeners to reload it. */
    async getConversationList(nextSeq: string, count: number) {
      const response = await read('getConversationList', [nextSeq, count], {
        readLocal: async ({ copies, withUnsentData }) => copies.page(nextSeq, count, withUnsentData),
        save(localAccount, page) {
          if (nextSeq !== '0') return localAccount.copies.saveConversations(page.list)
          localAccount.copies.saveFirstPage(page)
          void preload(localAccount, page.list)
        },
        survivesDisconnect: false,
      })
      return mergeLocal(response, ({ withUnsentData }, page) => ({ ...page, list: page.list.map(withUnsentData) }))
    },

    async getConversation(conversationID: string) {
      const readLocal = async ({ copies }: LocalAccount) => copies.get(conversationID) ?? newConversation(conversationID)
      return mergeLocal(await read('getConversation', [conversationID], { readLocal }), ({ withUnsentData }, conversation) =>
        withUnsentData(conversation),
      )
    },

    getTotalUnreadCount: createCachedCall('getTotalUnreadCount'),
    getUsersInfo: createCachedCall('getUsersInfo'),
    getFriendList: createCachedCall('getFriendList'),
    getBlackList: createCachedCall('getBlackList'),
    getFriendsInfo: createCachedCall('getFriendsInfo'),
    getGroupsInfo: createCachedCall('getGroupsInfo'),
    getGroupMembersInfo: createCachedCall('getGroupMembersInfo'),

    getHistoryMessageList: (query: HistoryQuery) => toChatResponse(() => loadHistory(query)),
    findMessages: (msgIDs: string[]) => toChatResponse(() => findAll(msgIDs)),

    /** In the results, unsent messages come first. */
    searchLocalMessages: (search: MessageSearch) =>
      toChatResponse(async () => {
        const { conversationID, keywords, pageIndex, pageSize } = search
        const isMatch = (message: Message) => message.status !== MessageStatus.revoked && containsKeyword(message, keywords)
        const readLocal = async ({ copies }: LocalAccount) => {
          const matchingMessages = (await copies.messages(conversationID)).filter(isMatch).reverse()
          return { count: matchingMessages.length, messages: matchingMessages.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize) }
        }
        const { count, messages } = dataOrThrow(await read('searchLocalMessages', [search], { readLocal }))
        const unsentMatches =
          account()
            ?.unsent.listOf(conversationID)
            .map(({ message }) => structuredClone(message))
            .filter(isMatch)
            .reverse() ?? []
        return { count: count + unsentMatches.length, messages: [...(pageIndex ? [] : unsentMatches), ...messages.map(withLocalData)] }
      }),

    async find(msgID: string): Promise<Message> {
      const [message] = await findAll([msgID])
      if (!message) throw new ChatError(ChatCode.noSuchMessage, '消息不存在')
      return message
    },
  }
}
