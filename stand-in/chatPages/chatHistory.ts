import { Hono } from 'hono'
import { ConversationType, systemAccount } from '../../app/platform/chat/protocol'
import type { User } from '../people'
import { answer, bodyOf, pageWithCounts, requestedPageOf, userOf } from '../shared/answers'
import { groupFor } from '../shared/groupAccess'
import type { Area } from '../World'
import { recordOf, type StoredRecord } from './storedRecord'

const [everyChat, everyMessage] = [10_000, 10_000]

/** Chat history and its search, read from the chat service. */
export const chatHistory: Area = (world) => {
  /** Newest first. */
  const recordsOf = (own: string, chat: { userID: string } | { groupID: string }) =>
    world.chat
      .as(own)
      .getHistoryMessageList({ ...chat, count: everyMessage, direction: 'older', source: 'cloud' })
      .messageList.flatMap((message) => recordOf(message) ?? [])

  const find = (all: StoredRecord[], { content, startTime, endTime, msgTypes }: Record<string, any>) =>
    all.filter(
      ({ msgType, keyword, msgContent, msgTimeStr }) =>
        (!content || `${keyword}${JSON.parse(msgContent).FileName ?? ''}`.includes(content)) &&
        (!msgTypes?.length || msgTypes.includes(msgType)) &&
        (!startTime || msgTimeStr >= startTime) &&
        (!endTime || msgTimeStr <= `${endTime} 23:59:59`),
    )

  /** Returns the user's chats of one type that contain `content`, with the number of matches. */
  const chatsWith = (user: User, content: string, wanted: ConversationType) =>
    world.chat
      .as(user.imUserId)
      .getConversationList('0', everyChat)
      .list.filter(({ type, userID }) => type === wanted && userID !== systemAccount)
      .flatMap(({ showName, faceUrl, userID, groupID }) => {
        const all = recordsOf(user.imUserId, groupID ? { groupID } : { userID: userID! })
        const msgCount = find(all, { content }).length
        return msgCount ? { name: showName, avatar: faceUrl, account: groupID ?? userID, msgCount } : []
      })

  return new Hono()
    .get('/appapi/chatHistory/allList', (context) => {
      const { content = '', ...page } = context.req.query()
      const found = chatsWith(userOf(world, context), content, ConversationType.group)
      const rows = found.map(({ name, avatar, account, msgCount }, index) => ({
        id: index + 1,
        avatar,
        msgCount,
        toAccountId: account,
        toNickName: name,
      }))
      return answer(context, { rows: requestedPageOf(rows, page), total: rows.length })
    })
    .get('/appapi/private/chat/allList', (context) => {
      const { searchKey = '', ...page } = context.req.query()
      const user = userOf(world, context)
      const list = chatsWith(user, searchKey, ConversationType.single).map(({ name, avatar, account, msgCount }) => ({
        avatar,
        fromAccountId: user.imUserId,
        fromAvatar: user.avatar,
        fromNickname: user.nickname,
        msgCount,
        nickname: name,
        toAccountId: account,
      }))
      return answer(context, { list: requestedPageOf(list, page), count: list.length })
    })
    .post('/appapi/chatHistory/list', async (context) => {
      const query = await bodyOf(context)
      const { groupId: groupID } = groupFor(world, context, query.groupId)
      const all = recordsOf(userOf(world, context).imUserId, { groupID })
      return answer(context, pageWithCounts(find(all, query), query))
    })
    .get('/appapi/private/chat/list', (context) => {
      const { toAccountId = '', userId, type, ...query } = context.req.query()
      const own = userOf(world, context).imUserId
      const partner = toAccountId === own && userId ? userId : toAccountId
      const all = recordsOf(own, { userID: partner })
      const found = find(all, { ...query, msgTypes: type ? type.split(',') : null })
      return answer(context, pageWithCounts(found, { pageSize: 200, ...query }))
    })
}
