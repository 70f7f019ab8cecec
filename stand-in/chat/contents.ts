import { ChatCode, ChatRefusal, type Content, coverOf, ElemType } from '../../app/platform/chat/protocol'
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

const refusal = () => new ChatRefusal(ChatCode.wrongValues, '内容有误或过长')

/** Takes what the model names, and nothing else: each value of the model stands for all of its type. */
function take(value: unknown, model: unknown): unknown {
  if (Array.isArray(model) && Array.isArray(value)) return value.map((item) => take(item, model[0]))
  if (isObject(model) && isObject(value))
    return Object.fromEntries(Object.entries(model).map(([name, part]) => [name, take(value[name], part)]))
  const isUnknownNumber = value === null && typeof model === 'number' // the length of some videos
  const isAlike = typeof value === typeof model && typeof value !== 'object'
  if (isUnknownNumber || (isAlike && String(value).length <= longestText)) return value
  throw refusal()
}

/** Names and the like show on many phones, each of which would fail on anything else. What is not given is not looked at. */
export function refuseUnlessLike(model: string | number | boolean | string[], ...values: unknown[]) {
  for (const value of values) if (value !== undefined) take(value, model)
}

/** What a message carries beside its content. */
export function takeData(data: unknown): string {
  if (typeof data !== 'string' || data.length > longestData) throw refusal()
  return data
}

/** Phones keep a file under its id: one that came from elsewhere would take the place of another's. */
function holdsOnly(files: Files, { imageElem, soundElem, videoElem, fileElem }: Content): boolean {
  const { UUID = '', snapshotUrl } = videoElem ?? {}
  return (
    (imageElem?.imageList ?? []).every(({ uuid, url }) => files.isAt(uuid, url)) &&
    (!soundElem || files.isAt(soundElem.UUID, soundElem.url)) &&
    (!videoElem || files.isAt(UUID, videoElem.videoUrl)) &&
    (!snapshotUrl || files.isAt(coverOf(UUID), snapshotUrl)) &&
    (!fileElem || files.isAt(fileElem.UUID, fileElem.url))
  )
}

/**
 * Takes from a user the one element that the message's kind has. Whatever else would come from the service itself. Without
 * `files`, to which those of the message must belong, the back end answers for them.
 */
export function takeContent(sent: Content, files?: Files): Content {
  const model = Object.hasOwn(models, sent.elemType) && models[sent.elemType]
  if (!model) throw refusal()
  const content = take(sent, { elemType: 0, ...model }) as Content
  if ((files && !holdsOnly(files, content)) || JSON.stringify(content).length > longestData) throw refusal()
  return content
}
