import { wait } from '../wait'
import type { Connection } from './line/Connection'
import type { LocalAccount } from './phone/LocalAccount'
import { answered, type ChatAnswer, ChatCode, ChatRefusal, dataOrThrow, isReached, success } from './protocol/answer'
import { type Conversation, newConversation } from './protocol/conversation'
import { holdsOneOf } from './protocol/holdsOneOf'
import { conversationIDOf, type Message } from './protocol/message'
import type { HistoryPage, HistoryQuery, MessageSearch, ServiceCalls } from './protocol/serviceCalls'
import { MessageStatus } from './protocol/values'

const prefetched = { conversations: 20, messages: 20, afterMs: 2000 }

type Answer<Name extends keyof ServiceCalls> = ReturnType<ServiceCalls[Name]>

interface Help<Name extends keyof ServiceCalls> {
  /** What this phone answers in the service's place, if it can. */
  known(account: LocalAccount): Promise<Answer<Name> | null | undefined>
  /** Keeps what the service has told. */
  take?(account: LocalAccount, data: Answer<Name>): void
  /** Whether the service may take its time to be found. If not, a break ends the question too: what comes later may be out of date. */
  isPatient?: boolean
}

/** What the service tells, or this phone where the service can't be reached. `fill` names the files that are on this phone. */
export function readingOperations(connection: Connection, account: () => LocalAccount | null, fill: (message: Message) => Message) {
  /** The service's own refusal stands. */
  async function ask<Name extends keyof ServiceCalls>(
    name: Name,
    values: Parameters<ServiceCalls[Name]>,
    { known, take, isPatient = true }: Help<Name>,
  ): Promise<ChatAnswer<Answer<Name>>> {
    const holder = account()
    if (!holder) return connection.call(name, values)
    const isAway = connection.isLost || (!isPatient && !connection.isReady)
    let answer = isAway ? null : await connection.call(name, values, { isBrief: true, endsWithLink: !isPatient })
    if (!answer || !isReached(answer)) {
      const instead = await known(holder)
      if (instead) return success(instead)
    }
    if (!answer || answer.code === ChatCode.disconnected) answer = await connection.call(name, values)
    if (answer.code === ChatCode.success) take?.(holder, answer.data!)
    return answer
  }

  /** An operation whose last answer is kept for the time without a connection. */
  const remembered =
    <Name extends keyof ServiceCalls>(name: Name) =>
    (...values: Parameters<ServiceCalls[Name]>) => {
      const record = `answers/${name}/${JSON.stringify(values)}`
      return ask(name, values, {
        known: ({ notebook }) => notebook.get<Answer<Name>>(record),
        take: ({ notebook }, data) => notebook.set(record, data),
      })
    }

  async function findAll(msgIDs: string[]): Promise<Message[]> {
    const unsent = (msgID: string) => account()?.unsent.get(msgID)?.message
    const asked = msgIDs.filter((msgID) => !unsent(msgID))
    const found = asked.length
      ? dataOrThrow(await ask('findMessages', [asked], { known: ({ copies }) => copies.find(asked) })).map(fill)
      : []
    return msgIDs.flatMap((msgID) => structuredClone(unsent(msgID)) ?? found.find((message) => message.msgID === msgID) ?? [])
  }

  async function history(query: HistoryQuery): Promise<HistoryPage> {
    const holder = account()
    if (!holder) return dataOrThrow(await connection.call('getHistoryMessageList', [query]))
    const conversationID = conversationIDOf({ userID: query.userID ?? null, groupID: query.groupID ?? null })
    const known = () => holder.copies.history(conversationID, query)
    const fromService = async () => {
      const takeIn = holder.copies.expectPage(conversationID, query)
      return dataOrThrow(await ask('getHistoryMessageList', [query], { known, take: (_, page) => takeIn(page) }))
    }
    const page = query.source === 'cloud' ? await fromService() : ((await known()) ?? { messageList: [], isFinished: false })
    return { ...page, messageList: holder.unsent.weave(page.messageList.map(fill), query) }
  }

  /** Adds what has not reached the service yet. */
  function show<Data>(answer: ChatAnswer<Data>, add: (account: LocalAccount, data: Data) => Data): ChatAnswer<Data> {
    const holder = account()
    return answer.data && holder ? { ...answer, data: add(holder, answer.data) } : answer
  }

  /** Reads ahead what a tap on one of the first conversations will show. */
  async function readAhead(holder: LocalAccount, conversations: Conversation[]) {
    await wait(prefetched.afterMs)
    for (const { conversationID, userID, groupID, lastMessage } of conversations.slice(0, prefetched.conversations)) {
      if (holder !== account() || !connection.isReady) return
      if (!lastMessage || (await holder.copies.messages(conversationID)).some(({ msgID }) => msgID === lastMessage.msgID)) continue
      const whose = { userID: userID ?? undefined, groupID: groupID ?? undefined }
      const query: HistoryQuery = { ...whose, count: prefetched.messages, direction: 'older', source: 'cloud' }
      const takeIn = holder.copies.expectPage(conversationID, query)
      const { data } = await connection.call('getHistoryMessageList', [query])
      if (data) takeIn(data)
    }
  }

  return {
    /** While the account enters, the list is the one that this phone knows; `syncFinished` follows. */
    async getConversationList(nextSeq: string, count: number) {
      const answer = await ask('getConversationList', [nextSeq, count], {
        known: async ({ copies, shown }) => copies.page(nextSeq, count, shown),
        take(holder, page) {
          if (nextSeq !== '0') return holder.copies.take(page.list)
          holder.copies.takeFirst(page)
          void readAhead(holder, page.list)
        },
        isPatient: false,
      })
      return show(answer, ({ shown }, page) => ({ ...page, list: page.list.map(shown) }))
    },

    async getConversation(conversationID: string) {
      const known = async ({ copies }: LocalAccount) => copies.get(conversationID) ?? newConversation(conversationID)
      return show(await ask('getConversation', [conversationID], { known }), ({ shown }, conversation) => shown(conversation))
    },

    getTotalUnreadCount: remembered('getTotalUnreadCount'),
    getUsersInfo: remembered('getUsersInfo'),
    getFriendList: remembered('getFriendList'),
    getBlackList: remembered('getBlackList'),
    getFriendsInfo: remembered('getFriendsInfo'),
    getGroupsInfo: remembered('getGroupsInfo'),
    getGroupMembersInfo: remembered('getGroupMembersInfo'),

    getHistoryMessageList: (query: HistoryQuery) => answered(() => history(query)),
    findMessages: (msgIDs: string[]) => answered(() => findAll(msgIDs)),

    /** Messages that have not reached the service stand first. */
    searchLocalMessages: (search: MessageSearch) =>
      answered(async () => {
        const { conversationID, keywords, pageIndex, pageSize } = search
        const fits = (message: Message) => message.status !== MessageStatus.revoked && holdsOneOf(message, keywords)
        const known = async ({ copies }: LocalAccount) => {
          const found = (await copies.messages(conversationID)).filter(fits).reverse()
          return { count: found.length, messages: found.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize) }
        }
        const { count, messages } = dataOrThrow(await ask('searchLocalMessages', [search], { known }))
        const unsent =
          account()
            ?.unsent.listOf(conversationID)
            .map(({ message }) => structuredClone(message))
            .filter(fits)
            .reverse() ?? []
        return { count: count + unsent.length, messages: [...(pageIndex ? [] : unsent), ...messages.map(fill)] }
      }),

    async find(msgID: string): Promise<Message> {
      const [message] = await findAll([msgID])
      if (!message) throw new ChatRefusal(ChatCode.noSuchMessage, '消息不存在')
      return message
    },
  }
}
