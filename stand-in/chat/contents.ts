import { ChatCode, ChatRefusal, type Content, ElemType } from '../../app/platform/chat/protocol'
import { isObject } from '../../app/records/mapping'
import type { Files } from './Files'

/** What users can send, by its kind: each value stands for all of its type. */
const models: Partial<Record<ElemType, Omit<Content, 'elemType'>>> = {
  [ElemType.text]: { textElem: { text: '' } },
  [ElemType.custom]: { customElem: { data: '' } },
  [ElemType.image]: {
    imageElem: { path: '', imageList: [{ uuid: '', type: 0, size: 0, width: 0, height: 0, url: '', localUrl: '' }] },
  },
  [ElemType.sound]: { soundElem: { path: '', UUID: '', dataSize: 0, duration: 0, url: '', localUrl: '' } },
  [ElemType.video]: {
    videoElem: {
      videoPath: '',
      UUID: '',
      videoSize: 0,
      duration: 0,
      videoUrl: '',
      localVideoUrl: '',
      snapshotPath: '',
      snapshotWidth: 0,
      snapshotHeight: 0,
      snapshotUrl: '',
      localSnapshotUrl: '',
    },
  },
  [ElemType.file]: { fileElem: { path: '', fileName: '', fileSize: 0, UUID: '', url: '', localUrl: '' } },
  [ElemType.face]: { faceElem: { index: 0, data: '' } },
  [ElemType.merged]: { mergerElem: { title: '', abstractList: [''] } },
}

/** Some ten pages. A phone takes minutes to lay out certain texts of a hundred. */
const longestText = 10_000
/** A message may quote the longest text, as JSON within JSON. */
const longestData = 5 * longestText

/** Names and the like show on many phones, each of which would fail on anything else. */
export function refuseUnlessTexts(...values: unknown[]) {
  if (!values.every((value) => value === undefined || fits(value, ''))) throw new ChatRefusal(ChatCode.wrongValues, '文字内容有误或过长')
}

function fits(value: unknown, model: unknown): boolean {
  if (Array.isArray(model)) return Array.isArray(value) && value.every((item) => fits(item, model[0]))
  if (isObject(model)) return isObject(value) && Object.entries(model).every(([name, part]) => fits(value[name], part))
  if (typeof value === 'string') return typeof model === 'string' && value.length <= longestText
  const isUnknownNumber = value === null && typeof model === 'number' // the length of some videos
  return typeof value === typeof model || isUnknownNumber
}

/** What a message carries beside its content. */
export function takeData(data: unknown): string {
  if (typeof data !== 'string' || data.length > longestData) throw new ChatRefusal(ChatCode.wrongValues, '消息数据有误或过长')
  return data
}

/** Phones keep a file under its id: one that came from elsewhere would take the place of another's. */
function holdsOnly(files: Files, { imageElem, soundElem, videoElem, fileElem }: Content): boolean {
  return (
    (imageElem?.imageList ?? []).every(({ uuid, url }) => files.isAt(uuid, url)) &&
    (!soundElem || files.isAt(soundElem.UUID, soundElem.url)) &&
    (!videoElem || files.isAt(videoElem.UUID, videoElem.videoUrl)) &&
    (!fileElem || files.isAt(fileElem.UUID, fileElem.url))
  )
}

/** Takes from a user the one element that the message's kind has. Whatever else would come from the service itself. */
export function takeContent(files: Files, sent: Content): Content {
  const model = Object.hasOwn(models, sent.elemType) && models[sent.elemType]
  if (!model || !fits(sent, model) || !holdsOnly(files, sent)) throw new ChatRefusal(ChatCode.wrongValues, '消息内容有误或过长')
  const [name] = Object.keys(model) as [keyof typeof model]
  return { elemType: sent.elemType, [name]: sent[name] }
}
