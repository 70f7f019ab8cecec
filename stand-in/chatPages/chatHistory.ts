/*
 * Lists and searches chats by reading the requesting user's messages from the chat service.
 * `recordsOf` reads up to 10,000 messages of a chat and turns them into records, and
 * `filterRecords` picks the matching ones. The overview requests do so for each chat and report
 * the number of matches; the others return the matching records of one chat. Pages are cut after
 * filtering.
 */
import { Hono } from 'hono'
import { ConversationType, systemAccount } from '../../app/platform/chat/protocol'
import type { User } from '../people'
import { requireGroup } from '../shared/groupAccess'
import { bodyOf, pageWithCounts, requestedPageOf, respond, userOf } from '../shared/responses'
import type { Area } from '../World'
import { recordOf, type StoredRecord } from './storedRecord'

const [maxChats, maxMessages] = [10_000, 10_000]

/** Chat history and its search, read from the chat service. */
export const chatHistory: Area = (world) => {
  /** Newest first. */
  const recordsOf = (ownID: string, chat: { userID: string } | { groupID: string }) =>
    world.chat
      .as(ownID)
      .getHistoryMessageList({ ...chat, count: maxMessages, direction: 'older', source: 'cloud' })
      .messageList.flatMap((message) => recordOf(message) ?? [])

  // A criterion that is missing or empty lets everything pass. File names are searched along with
  // the keyword. Times are compared as text, and `endTime` is a day without a time, so the end of
  // that day is added to keep its messages in.
  const filterRecords = (records: StoredRecord[], { content, startTime, endTime, msgTypes }: Record<string, any>) =>
    records.filter(
      ({ msgType, keyword, msgContent, msgTimeStr }) =>
        (!content || `${keyword}${JSON.parse(msgContent).FileName ?? ''}`.includes(content)) &&
        (!msgTypes?.length || msgTypes.includes(msgType)) &&
        (!startTime || msgTimeStr >= startTime) &&
        (!endTime || msgTimeStr <= `${endTime} 23:59:59`),
    )

  /** Returns the user's chats of one type that contain `content`, with the number of matches. */
  const findChats = (user: User, content: string, wantedType: ConversationType) =>
    world.chat
      .as(user.imUserId)
      .getConversationList('0', maxChats)
      .list.filter(({ type, userID }) => type === wantedType && userID !== systemAccount)
      .flatMap(({ showName, faceUrl, userID, groupID }) => {
        const records = recordsOf(user.imUserId, groupID ? { groupID } : { userID: userID! })
        // With an empty `content` this counts all records; a chat with none is left out.
        const msgCount = filterRecords(records, { content }).length
        return msgCount ? { name: showName, avatar: faceUrl, account: groupID ?? userID, msgCount } : []
      })

  return new Hono()
    .get('/appapi/chatHistory/allList', (context) => {
      const { content = '', ...page } = context.req.query()
      const chats = findChats(userOf(world, context), content, ConversationType.group)
      // Numbered before the page is taken, so the ids run on across pages: the eleventh chat has
      // id 11 wherever it appears.
      const rows = chats.map(({ name, avatar, account, msgCount }, index) => ({
        id: index + 1,
        avatar,
        msgCount,
        toAccountId: account,
        toNickName: name,
      }))
      return respond(context, { rows: requestedPageOf(rows, page), total: rows.length })
    })
    .get('/appapi/private/chat/allList', (context) => {
      const { searchKey = '', ...page } = context.req.query()
      const user = userOf(world, context)
      const list = findChats(user, searchKey, ConversationType.single).map(({ name, avatar, account, msgCount }) => ({
        avatar,
        fromAccountId: user.imUserId,
        fromAvatar: user.avatar,
        fromNickname: user.nickname,
        msgCount,
        nickname: name,
        toAccountId: account,
      }))
      return respond(context, { list: requestedPageOf(list, page), count: list.length })
    })
    .post('/appapi/chatHistory/list', async (context) => {
      const query = await bodyOf(context)
      const { groupId: groupID } = requireGroup(world, context, query.groupId)
      const records = recordsOf(userOf(world, context).imUserId, { groupID })
      return respond(context, pageWithCounts(filterRecords(records, query), query))
    })
    .get('/appapi/private/chat/list', (context) => {
      const { toAccountId = '', userId, type, ...query } = context.req.query()
      const ownID = userOf(world, context).imUserId
      // Either side of the chat can be named as `toAccountId`. If it is the user's own id,
      // `userId` names the partner: for user u1, `toAccountId` u1 and `userId` u2 give u2.
      const partner = toAccountId === ownID && userId ? userId : toAccountId
      const records = recordsOf(ownID, { userID: partner })
      const foundRecords = filterRecords(records, { ...query, msgTypes: type ? type.split(',') : null })
      // 200 is the page size unless the query brings its own, which is spread later and wins.
      return respond(context, pageWithCounts(foundRecords, { pageSize: 200, ...query }))
    })
}
