/*
 * Makes up the older history of a chat from a few fixed talks. `pastRecords` walks through the
 * days of a year, picks a talk by the date and the chat's number, and spreads its messages over
 * the morning and over the members. `elementOf` turns each message into the fields of its kind.
 * Nothing is random, so on the same day the same chat number and members give the same history.
 */
import dayjs from 'dayjs'
import { accountsOf } from '../chat/seed/accounts'
import { fileAddress } from '../storage'
import type { World } from '../World'
import { type StoredRecord, storedRecord } from './storedRecord'

/** Among the stored files. */
export const photosFolder = 'chat-photos'

/**
 * What `what` means depends on the kind: the words of a text, the title of a photo, the seconds of
 * a voice message, the name of a file or video, or the message type of a card.
 */
type Said = [kind: 'text' | 'photo' | 'voice' | 'video' | 'file' | 'card', what: string]

/** What is talked about from day to day, in turn. */
const talks: Said[][] = [
  [
    ['text', '这个月的对账单出来了，请核对一下'],
    ['photo', '对账单'],
    ['text', '收到，我让财务今天核对'],
    ['voice', '12'],
  ],
  [
    ['text', '合同第七条的违约金比例偏高，建议改成日万分之五'],
    ['file', '法律服务合同.pdf'],
    ['text', '可以，改好后发我最终版'],
  ],
  [
    ['text', '对方今天回函了，同意分三期付款'],
    ['photo', '分期还款协议'],
    ['photo', '付款承诺书'],
    ['text', '太好了，第一期什么时候到账？'],
    ['text', '本月底之前，到账后我第一时间通知您'],
  ],
  [
    ['text', '第一期款项已到账，请查收'],
    ['file', '转账凭证.pdf'],
    ['voice', '35'],
    ['text', '已确认，谢谢'],
  ],
  [
    ['text', '新入职员工的劳动合同需要补充保密条款吗？'],
    ['text', '建议单独签一份保密协议，模板我稍后发您'],
    ['card', 'ContractElem'],
  ],
  [
    ['text', '仓库现场的情况拍了一段视频'],
    ['video', '平台介绍.mp4'],
    ['photo', '签收单'],
    ['text', '视频很清楚，可以作为证据保存'],
  ],
]

/** A year of a chat on working days, the newest first. It ends two days ago, where what the chat service knows begins. */
export function pastRecords(world: World, chatNumber: number, memberIds: string[]): StoredRecord[] {
  const accounts = new Map(accountsOf(world.people).map((account) => [account.userID, account]))
  // Ids without an account are dropped, so the senders below are known by name.
  const members = memberIds.flatMap((id) => accounts.get(id) ?? [])
  const records: StoredRecord[] = []
  const today = dayjs().startOf('day')
  // The upper bound itself is left out, so the last day is three days before today.
  for (let day = today.subtract(1, 'year'); day.isBefore(today.subtract(2, 'day')); day = day.add(1, 'day')) {
    // Skips Sunday (0) and Saturday (6).
    if ([0, 6].includes(day.day())) continue
    // Chats with neighbouring numbers have different talks on the same day. With six talks, chat 2
    // on the 15th gets (15 + 2) % 6 = 5, the last one.
    const talk = talks[(day.date() + chatNumber) % talks.length]!
    for (const [index, said] of talk.entries()) {
      // Starts at nine, 17 minutes apart, shifted by the date: the second message on the 15th is
      // at 540 + 17 + 15 = 572 minutes, which is 9:32.
      const msgTime = day.add(9 * 60 + index * 17 + (day.date() % 60), 'minute').unix()
      const sender = members[(index + day.date()) % members.length]!
      // Leaves room for 10,000 ids per chat. A year has about 260 working days with at most five
      // messages, so the ranges of two chats don't meet.
      records.push(
        storedRecord({ id: chatNumber * 10_000 + records.length, msgTime, sender, ...elementOf(world, said, day.format('YYYY-MM-DD')) }),
      )
    }
  }
  return records.reverse()
}

function elementOf(world: World, [kind, what]: Said, date: string) {
  const example = fileAddress(world, encodeURI(`examples/${what}`))
  // The address carries the title and the date as 'title_date.svg', which the handler in
  // `records.ts` splits again to draw the photo. A title must therefore contain no underscore.
  const photo = (title: string) => fileAddress(world, `${photosFolder}/${encodeURIComponent(`${title}_${date}.svg`)}`)
  switch (kind) {
    case 'text':
      return { msgType: 'TIMTextElem', keyword: what, element: { Text: what } }
    case 'photo':
      return { msgType: 'TIMImageElem', resource: photo(what), element: { ImageInfoArray: [{ URL: photo(what) }] } }
    case 'voice': {
      // Each has an address of its own, by which the one that plays is known.
      const resource = fileAddress(world, `${encodeURI('examples/服务介绍.mp3')}?date=${date}`)
      return { msgType: 'TIMSoundElem', resource, element: { Url: resource, Second: Number(what) } }
    }
    case 'video':
      return { msgType: 'TIMVideoFileElem', resource: example, element: { VideoUrl: example, ThumbUrl: photo('现场视频') } }
    case 'file':
      return { msgType: 'TIMFileElem', resource: example, element: { Url: example, FileName: `${date} ${what}` } }
    case 'card':
      return { msgType: what }
  }
}
