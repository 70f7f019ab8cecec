/*
 * Serves the searchable history of group and private chats. `recordsOf` joins the messages that
 * the chat service still has with the made-up ones from `pastRecords`, `find` filters them, and
 * the handlers return one page. The made-up part is created when a chat is first opened and then
 * kept, so its ids stay the same between requests. The last path draws the photos that those
 * records point to.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { type Area, answer, bodyOf, pageWithCounts, refuse, userOf } from '../backEnd'
import { paperPhoto } from '../drawings'
import { sendFile } from '../sendFile'
import { pastRecords, photosFolder } from './pastRecords'
import { recordOf, type StoredRecord } from './storedRecord'

/** What was said in each chat: of late, as the chat service tells it, and in the year before. */
export const records: Area = (world) => {
  const past = new Map<string, StoredRecord[]>()

  /** Newest first. */
  function recordsOf(own: string, chat: { userID: string } | { groupID: string }) {
    const { messageList } = world.chat.as(own).getHistoryMessageList({ ...chat, count: 10_000, direction: 'older', source: 'cloud' })
    // The two ids are sorted so that both partners arrive at the same key and see the same past:
    // 'u1' asking about 'u2' and the reverse both give 'u1,u2'.
    const members =
      'userID' in chat ? [own, chat.userID].sort() : world.people.groups.find(({ groupId }) => groupId === chat.groupID)!.memberIds
    const key = 'userID' in chat ? members.join() : chat.groupID
    // The size before the entry is added numbers the chat: the first one opened is 1, the second
    // 2. Entries must not be removed, or a number would be given out again.
    if (!past.has(key)) past.set(key, pastRecords(world, past.size + 1, members))
    return [...messageList.flatMap((message) => recordOf(message) ?? []), ...past.get(key)!].sort(
      (one, other) => other.msgTime - one.msgTime,
    )
  }

  // A condition that is missing or empty lets everything through. The words are also looked for in
  // file names, which are only in the JSON. Times are compared as text, and the end day counts in
  // full: '2025-03-05' becomes '2025-03-05 23:59:59'.
  const find = (all: StoredRecord[], { content, startTime, endTime, msgTypes }: Record<string, any>) =>
    all.filter(
      ({ msgType, keyword, msgContent, msgTimeStr }) =>
        (!content || `${keyword}${JSON.parse(msgContent).FileName ?? ''}`.includes(content)) &&
        (!msgTypes?.length || msgTypes.includes(msgType)) &&
        (!startTime || msgTimeStr >= startTime) &&
        (!endTime || msgTimeStr <= `${endTime} 23:59:59`),
    )

  return new Hono()
    .post('/appapi/chatHistory/list', async (context) => {
      const query = await bodyOf(context)
      const group = world.people.groups.find(({ groupId }) => groupId === query.groupId)
      // An unknown group and one that the user isn't in get the same refusal.
      if (!group?.memberIds.includes(userOf(world, context).imUserId)) return refuse(context, '您不在该群聊中')
      const all = recordsOf(userOf(world, context).imUserId, { groupID: group.groupId })
      return answer(
        context,
        pageWithCounts(find(all, query), query, (record) => record),
      )
    })
    .get('/appapi/private/chat/list', (context) => {
      const { toAccountId = '', userId, type, ...query } = context.req.query()
      const own = userOf(world, context).imUserId
      // When the request names the user as the addressee, the partner is in `userId`.
      const partner = toAccountId === own && userId ? userId : toAccountId
      const all = recordsOf(own, { userID: partner })
      const found = find(all, { ...query, msgTypes: type ? type.split(',') : null })
      // The spread comes last, so a page size in the request replaces the 200.
      return answer(
        context,
        pageWithCounts(found, { pageSize: 200, ...query }, (record) => record),
      )
    })
    .get(`/stand-in-files/${photosFolder}/:name`, (context) => {
      // Undoes the name built in `pastRecords`: 'title_2025-03-05.svg' gives the title and the
      // date.
      const [title = '', date = ''] = context.req.param('name').replace('.svg', '').split('_')
      return sendFile(context, paperPhoto([title, `日期：${dayjs(date).format('YYYY年M月D日')}`, '（盖章）']))
    })
}
