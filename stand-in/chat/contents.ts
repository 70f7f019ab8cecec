import { ChatCode, ChatError, type Content, coverIDOf, ElemType } from '../../app/platform/chat/protocol'
import { isObject } from '../../app/records/mapping'
import type { Files } from './Files'

/** The fields of each kind of message that users can send. Only the types of the values matter. */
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

/** About ten pages. With a hundred pages, some texts take a phone minutes to lay out. */
const maxTextLength = 10_000
/** Longer than a text, because a reply quotes a text as JSON within JSON, which adds escape characters. */
const maxDataLength = 5 * maxTextLength

const createRefusal = () => new ChatError(ChatCode.wrongValues, '内容有误或过长')

/** Copies the fields of `model` from `value`. Throws if a type differs or a text is too long. */
function copyLike(value: unknown, model: unknown): unknown {
  if (Array.isArray(model) && Array.isArray(value)) return value.map((item) => copyLike(item, model[0]))
  if (isObject(model) && isObject(value))
    return Object.fromEntries(Object.entries(model).map(([name, part]) => [name, copyLike(value[name], part)]))
  const isUnknownNumber = value === null && typeof model === 'number' // the duration of some videos is unknown
  const isAlike = typeof value === typeof model && typeof value !== 'object'
  if (isUnknownNumber || (isAlike && String(value).length <= maxTextLength)) return value
  throw createRefusal()
}

/** Throws if a value differs in type from `model`, because other users' apps would fail on it. Ignores undefined. */
export function requireSameType(model: string | number | boolean | string[], ...values: unknown[]) {
  for (const value of values) if (value !== undefined) copyLike(value, model)
}

/** Returns a message's custom data. Throws if it is no text or too long. */
export function validateData(data: unknown): string {
  if (typeof data !== 'string' || data.length > maxDataLength) throw createRefusal()
  return data
}

/**
 * Whether each file's id and address belong together. Phones cache files by id, so a wrong address would replace another file.
 */
function hasOnlyStoredFiles(files: Files, { imageElem, soundElem, videoElem, fileElem }: Content): boolean {
  const { UUID = '', snapshotUrl } = videoElem ?? {}
  return (
    (imageElem?.imageList ?? []).every(({ uuid, url }) => files.hasUrl(uuid, url)) &&
    (!soundElem || files.hasUrl(soundElem.UUID, soundElem.url)) &&
    (!videoElem || files.hasUrl(UUID, videoElem.videoUrl)) &&
    (!snapshotUrl || files.hasUrl(coverIDOf(UUID), snapshotUrl)) &&
    (!fileElem || files.hasUrl(fileElem.UUID, fileElem.url))
  )
}

/**
 * Returns a message's content with only the fields of its type, so that users can't add a group tip to a text, for example. Throws
 * if the content is invalid, or if a file was not uploaded to `files`. Omit `files` if the back end itself provides the content.
 */
export function validateContent(sentContent: Content, files?: Files): Content {
  const model = Object.hasOwn(models, sentContent.elemType) && models[sentContent.elemType]
  if (!model) throw createRefusal()
  const content = copyLike(sentContent, { elemType: 0, ...model }) as Content
  if ((files && !hasOnlyStoredFiles(files, content)) || JSON.stringify(content).length > maxDataLength) throw createRefusal()
  return content
}
