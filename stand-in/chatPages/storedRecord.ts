/*
 * Turns messages of the chat service into the flat records that the history pages read. `recordOf`
 * looks at which element a message carries, and its inner `createRecord` adds the fields common to
 * all kinds. The ids come from `idOf`, which remembers them in a map of this module, so they hold
 * until the program ends and are shared by everything that imports it.
 */
import dayjs from 'dayjs'
import type { Message } from '../../app/platform/chat/protocol'
import { formatTime } from '../shared/times'

/** A message as the back end stores it. */
export interface StoredRecord {
  id: number
  msgType: string
  keyword: string
  resource: string | null
  /** The message element as JSON, in the format of the chat service. */
  msgContent: string
  /**
   * In seconds since 1970, not milliseconds. The date fields below are derived from the same
   * moment.
   */
  msgTime: number
  msgTimeStr: string
  year: string
  month: string
  yearMonth: string
  fromAccountImId: string
  nickname: string
  avatar: string
}

const idsByMsgID = new Map<string, number>()
/** Returns a numeric id, which stays the same for later requests. */
function idOf(msgID: string) {
  // Numbers messages in the order in which they are first seen, from 9,000,001. Writing a known id
  // again doesn't enlarge the map, so no number is skipped.
  const id = idsByMsgID.get(msgID) ?? 9_000_001 + idsByMsgID.size
  idsByMsgID.set(msgID, id)
  return id
}

/**
 * Cards of other kinds are left out of the history.
 */
const recordedCards = ['ContractElem', 'PayElem', 'companyHealthElem', 'ChatGroupPayElem']

/** Converts a chat message to a stored record. Returns null for kinds that the back end doesn't store. */
export function recordOf(message: Message): StoredRecord | null {
  const { msgID, timestamp, sender, nickName, faceUrl, textElem, imageElem, soundElem, videoElem, fileElem, customElem } = message
  const time = dayjs.unix(timestamp)
  const createRecord = (
    msgType: string,
    { keyword = '', resource, element = {} }: { keyword?: string; resource?: string; element?: object },
  ) => ({
    id: idOf(msgID),
    msgType,
    keyword,
    resource: resource ?? null,
    msgContent: JSON.stringify(element),
    msgTime: timestamp,
    msgTimeStr: formatTime(time),
    year: time.format('YYYY'),
    month: time.format('MM'),
    yearMonth: time.format('YYYY-MM'),
    fromAccountImId: sender,
    nickname: nickName,
    avatar: faceUrl,
  })
  if (textElem) return createRecord('TIMTextElem', { keyword: textElem.text, element: { Text: textElem.text } })
  if (imageElem) {
    const images = imageElem.imageList.map(({ url }) => ({ URL: url }))
    // The first image stands for the message. If there is none, `resource` becomes null.
    return createRecord('TIMImageElem', { resource: images[0]?.URL, element: { ImageInfoArray: images } })
  }
  if (soundElem)
    return createRecord('TIMSoundElem', { resource: soundElem.url, element: { Url: soundElem.url, Second: soundElem.duration } })
  if (videoElem) {
    const { videoUrl, snapshotUrl, duration } = videoElem
    return createRecord('TIMVideoFileElem', {
      resource: videoUrl,
      element: { VideoUrl: videoUrl, ThumbUrl: snapshotUrl, VideoSecond: duration },
    })
  }
  if (fileElem) return createRecord('TIMFileElem', { resource: fileElem.url, element: { Url: fileElem.url, FileName: fileElem.fileName } })
  // Searches the card's JSON text without parsing it. The quotation marks matter: without them
  // 'PayElem' would also be found inside 'ChatGroupPayElem', and such a card would get the wrong
  // type.
  const cardKind = recordedCards.find((kind) => customElem?.data.includes(`"${kind}"`))
  // A message without any of these elements ends up here as well and gives null, which callers
  // have to drop.
  return cardKind ? createRecord(cardKind, { element: { Desc: '' } }) : null
}
