import { ElemType, ImageType, type Message } from '../../platform/chat'
import { device } from '../../platform/device'
import { account } from '../core/account'
import { fetchFile, firstExisting, type MessageFile } from './downloads'
import { chatGlobalModel } from './KitChatGlobalModel'

interface WantedFile extends MessageFile {
  /** The path of the copy on this phone, as stored in the message, or ''. That file may have been deleted. */
  localUrl: string
}

/** The fields of a message that change when a file was downloaded to `path`. */
function getFieldsWithCopy({ imageElem, soundElem, videoElem }: Message, { elemType, imageType, isSnapshot }: MessageFile, path: string) {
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
 * Stores the pictures, voice messages and videos that the user has seen in chats, for use offline. On a metered connection, only
 * small files are stored. Files are downloaded one at a time, the latest first, so that they don't slow down the chat on screen.
 */
class MediaCopies {
  private wantedFiles = new Map<string, WantedFile>()
  private isRunning = false

  constructor() {
    account.onChange(() => this.wantedFiles.clear())
  }

  download({ msgID, elemType, imageElem, soundElem, videoElem }: Message) {
    const originalFile = { msgID, elemType, imageType: ImageType.original, isSnapshot: false }
    const images = imageElem?.imageList.toSorted((a, b) => a.type - b.type) ?? []
    for (const { type, localUrl } of images) this.add({ ...originalFile, imageType: type, localUrl })
    if (soundElem) this.add({ ...originalFile, localUrl: soundElem.localUrl })
    if (!videoElem) return
    this.add({ ...originalFile, localUrl: videoElem.localVideoUrl })
    if (videoElem.snapshotUrl) this.add({ ...originalFile, isSnapshot: true, localUrl: videoElem.localSnapshotUrl })
  }

  private add(file: WantedFile) {
    const key = `${file.msgID} ${file.imageType} ${file.isSnapshot}`
    this.wantedFiles.delete(key)
    this.wantedFiles.set(key, file)
    if (!this.isRunning) void this.run()
  }

  private async run() {
    this.isRunning = true
    await Promise.resolve() // waits until `download` has added all files of the message
    while (this.wantedFiles.size) {
      const [key, file] = [...this.wantedFiles].at(-1)!
      this.wantedFiles.delete(key)
      if ((device.hasMeteredConnection() && !isSmall(file)) || (await firstExisting(file.localUrl))) continue
      const path = await fetchFile(file)
      const message = chatGlobalModel.messages.get(file.msgID)
      if (path && message) chatGlobalModel.edit(file.msgID, getFieldsWithCopy(message, file, path))
    }
    this.isRunning = false
  }
}
export const mediaCopies = new MediaCopies()
