import { ElemType, ImageType, type Message } from '../../platform/chat'
import { device } from '../../platform/device'
import { account } from '../core/account'
import { fetchFile, firstExisting, type MessageFile } from './downloads'
import { chatGlobalModel } from './KitChatGlobalModel'

interface Wanted extends MessageFile {
  /** The path of an existing copy, according to the message. */
  localUrl: string
}

/** The fields of a message that change when a file was downloaded to `path`. */
function withCopy({ imageElem, soundElem, videoElem }: Message, { elemType, imageType, isSnapshot }: MessageFile, path: string) {
  if (elemType === ElemType.image && imageElem) {
    const imageList = imageElem.imageList.map((image) => (image.type === imageType ? { ...image, localUrl: path } : image))
    return { imageElem: { ...imageElem, imageList } }
  }
  if (elemType === ElemType.sound && soundElem) return { soundElem: { ...soundElem, localUrl: path } }
  if (elemType !== ElemType.video || !videoElem) return {}
  return { videoElem: { ...videoElem, ...(isSnapshot ? { localSnapshotUrl: path } : { localVideoUrl: path }) } }
}

/** Files that the chat itself shows or plays. Original images and videos open only on a tap. */
const isSmall = ({ elemType, imageType, isSnapshot }: MessageFile) =>
  isSnapshot || elemType === ElemType.sound || imageType === ImageType.small

/**
 * Keeps copies of media that the user has come across, for use offline. On a metered connection, only small files are copied.
 * Files are downloaded one at a time, the latest first, so that they don't slow down the chat on screen.
 */
class MediaCopies {
  private wanted = new Map<string, Wanted>()
  private isRunning = false

  constructor() {
    account.onChange(() => this.wanted.clear())
  }

  keep({ msgID, elemType, imageElem, soundElem, videoElem }: Message) {
    const original = { msgID, elemType, imageType: ImageType.original, isSnapshot: false }
    const images = imageElem?.imageList.toSorted((one, other) => one.type - other.type) ?? []
    for (const { type, localUrl } of images) this.add({ ...original, imageType: type, localUrl })
    if (soundElem) this.add({ ...original, localUrl: soundElem.localUrl })
    if (!videoElem) return
    this.add({ ...original, localUrl: videoElem.localVideoUrl })
    if (videoElem.snapshotUrl) this.add({ ...original, isSnapshot: true, localUrl: videoElem.localSnapshotUrl })
  }

  private add(file: Wanted) {
    const key = `${file.msgID} ${file.imageType} ${file.isSnapshot}`
    this.wanted.delete(key)
    this.wanted.set(key, file)
    if (!this.isRunning) void this.run()
  }

  private async run() {
    this.isRunning = true
    await Promise.resolve() // waits until `keep` has added all files of the message
    while (this.wanted.size) {
      const [key, file] = [...this.wanted].at(-1)!
      this.wanted.delete(key)
      if ((device.hasMeteredLine() && !isSmall(file)) || (await firstExisting(file.localUrl))) continue
      const path = await fetchFile(file)
      const message = chatGlobalModel.messages.get(file.msgID)
      if (path && message) chatGlobalModel.edit(file.msgID, withCopy(message, file, path))
    }
    this.isRunning = false
  }
}
export const mediaCopies = new MediaCopies()
