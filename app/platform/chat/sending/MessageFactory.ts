import { fileNameOf } from '../../files/disk'
import { serverClock } from '../../serverClock'
import { util } from '../../util'
import { type Content, type Message, messageContentOf, messageWith } from '../protocol/message'
import type { User } from '../protocol/records'
import type { MergedPart } from '../protocol/serviceCalls'
import { ElemType, ImageType, MessageStatus } from '../protocol/values'
import type { OutgoingFiles } from './OutgoingFiles'

/** A message that is made but has not reached the service. */
export interface NewMessage {
  message: Message
  mentions?: string[]
  merged?: MergedPart[]
  forwardOf?: string
}

export interface CreatedMessage {
  /** The id to pass to `sendMessage`. */
  id: string
  messageInfo: Message
}

interface Sources {
  self(): User | null
  find(msgID: string): Promise<Message>
  unsent(msgID: string): NewMessage | undefined
}

/** Limits for the abstract of a merged message. Its card shows only the beginning, but conversation lists contain all of it. */
const [maxAbstractLines, maxLineLength] = [100, 100]

export class MessageFactory {
  private readonly newMessages = new Map<string, NewMessage>()

  constructor(
    private readonly files: OutgoingFiles,
    private readonly sources: Sources,
  ) {}

  get = (id: string) => this.newMessages.get(id)
  forget = (id: string) => this.newMessages.delete(id)

  text = (text: string, mentions?: string[]) =>
    this.create({ elemType: ElemType.text, textElem: { text } }, { mentions: mentions && [...mentions] })
  custom = (data: string) => this.create({ elemType: ElemType.custom, customElem: { data } })
  face = (index: number, data: string) => this.create({ elemType: ElemType.face, faceElem: { index, data } })

  async image(path: string) {
    const { size } = await this.files.open(path)
    const original = { uuid: '', type: ImageType.original, size, ...(await this.files.imageSizeOf(path)), url: '', localUrl: '' }
    return this.create({ elemType: ElemType.image, imageElem: { path, imageList: [original] } })
  }

  async sound(path: string, duration: number) {
    const { size } = await this.files.open(path)
    return this.create({ elemType: ElemType.sound, soundElem: { path, UUID: '', dataSize: size, duration, url: '', localUrl: '' } })
  }

  async video(path: string, _type: string, duration: number, snapshotPath: string) {
    const { size } = await this.files.open(path)
    const { width, height } = await this.files.imageSizeOf(snapshotPath)
    const videoElem = {
      videoPath: path,
      UUID: '',
      videoSize: size,
      duration,
      videoUrl: '',
      localVideoUrl: '',
      snapshotPath,
      snapshotWidth: width,
      snapshotHeight: height,
      snapshotUrl: '',
      localSnapshotUrl: '',
    }
    return this.create({ elemType: ElemType.video, videoElem })
  }

  async file(path: string, fileName: string) {
    const { size } = await this.files.open(path)
    const fileElem = { path, fileName: fileName || fileNameOf(path), fileSize: size, UUID: '', url: '', localUrl: '' }
    return this.create({ elemType: ElemType.file, fileElem })
  }

  /** An unsent message is copied with its local files, because the service does not know its id yet. */
  async forward(msgID: string) {
    const unsent = this.sources.unsent(msgID)
    if (unsent) return this.create(messageContentOf(unsent.message), { merged: unsent.merged, forwardOf: unsent.forwardOf })
    return this.create(messageContentOf(await this.sources.find(msgID)), { forwardOf: msgID })
  }

  /** `_compatibleText` is unused: it was meant for apps that could not show merged messages. */
  merger(msgIDs: string[], title: string, abstractList: string[], _compatibleText: string) {
    const mergedParts = msgIDs.map((msgID): MergedPart => {
      const unsent = this.sources.unsent(msgID)
      if (!unsent) return msgID
      const { message, merged, forwardOf } = unsent
      return { content: messageContentOf(message), timestamp: message.timestamp, merged, forwardOf }
    })
    const lines = abstractList.slice(0, maxAbstractLines).map((line) => line.slice(0, maxLineLength))
    return this.create({ elemType: ElemType.merged, mergerElem: { title, abstractList: lines } }, { merged: mergedParts })
  }

  private create(content: Content, extras: Omit<NewMessage, 'message'> = {}): CreatedMessage {
    const id = util.uuidV4()
    const self = this.sources.self()
    const message = messageWith({
      ...structuredClone(content),
      id,
      sender: self?.userID ?? '',
      nickName: self?.nickName ?? '',
      faceUrl: self?.faceUrl ?? '',
      timestamp: Math.ceil(serverClock.now / 1000),
      isSelf: true,
      status: MessageStatus.sending,
    })
    this.newMessages.set(id, { message, ...extras })
    return { id, messageInfo: structuredClone(message) }
  }
}
