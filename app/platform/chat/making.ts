import { nameOf } from '../files/disk'
import { ChatCode, ChatRefusal } from './answer'
import type { Disk } from './disk'
import { type Content, contentOf, type Message, messageWith } from './message'
import { newID } from './newID'
import { pictureSize, versionsOf } from './pictures'
import type { User } from './records'
import type { StoredFile, Upload } from './uploads'
import { ElemType, MessageStatus } from './values'

/** A message that is made but not sent. */
export interface Made {
  message: Message
  mentions?: string[]
  merged?: string[]
  forwardOf?: string
  /** Uploads the message's files, and answers with what goes to the service. */
  prepare?(upload: (uploads: Upload[]) => Promise<StoredFile[]>): Promise<Content>
}

export interface Created {
  /** The creation id, with which the message is sent. */
  id: string
  messageInfo: Message
}

export class Making {
  private readonly made = new Map<string, Made>()

  constructor(
    private readonly disk: Disk,
    private readonly self: () => User | null,
    private readonly find: (msgID: string) => Promise<Message>,
  ) {}

  get = (id: string) => this.made.get(id)
  forget = (id: string) => this.made.delete(id)

  text = (text: string, mentions?: string[]) => this.keep({ elemType: ElemType.text, textElem: { text } }, { mentions })
  custom = (data: string) => this.keep({ elemType: ElemType.custom, customElem: { data } })
  face = (index: number, data: string) => this.keep({ elemType: ElemType.face, faceElem: { index, data } })

  async image(path: string) {
    const file = await this.open(path)
    return this.keep(
      { elemType: ElemType.image, imageElem: { path, imageList: [] } },
      {
        prepare: async (upload) => {
          const versions = await versionsOf(file)
          const stored = await upload(versions.map((version) => ({ file: version.file, name: nameOf(path) })))
          const imageList = versions.map(({ file: { size }, ...version }, index) => ({ ...version, ...stored[index]!, size, localUrl: '' }))
          return { elemType: ElemType.image, imageElem: { path: '', imageList } }
        },
      },
    )
  }

  async sound(path: string, duration: number) {
    const file = await this.open(path)
    const soundElem = { path, UUID: '', dataSize: file.size, duration, url: '', localUrl: '' }
    return this.keep(
      { elemType: ElemType.sound, soundElem },
      {
        prepare: async (upload) => {
          const [sound] = await upload([{ file, name: nameOf(path) }])
          return { elemType: ElemType.sound, soundElem: { ...soundElem, path: '', UUID: sound!.uuid, url: sound!.url } }
        },
      },
    )
  }

  async video(path: string, type: string, duration: number, snapshotPath: string) {
    const found = await this.open(path)
    const file = found.type ? found : found.slice(0, found.size, `video/${type.toLowerCase()}`)
    const snapshot = snapshotPath ? await this.open(snapshotPath) : null
    const { width: snapshotWidth, height: snapshotHeight } = snapshot ? await pictureSize(snapshot) : { width: 0, height: 0 }
    const videoElem = {
      videoPath: path,
      UUID: '',
      videoSize: file.size,
      duration,
      videoUrl: '',
      localVideoUrl: '',
      snapshotPath,
      snapshotWidth,
      snapshotHeight,
      snapshotUrl: '',
      localSnapshotUrl: '',
    }
    return this.keep(
      { elemType: ElemType.video, videoElem },
      {
        prepare: async (upload) => {
          const uploads = [{ file, name: nameOf(path) }, ...(snapshot ? [{ file: snapshot, name: nameOf(snapshotPath) }] : [])]
          const [video, cover] = await upload(uploads)
          const addresses = { UUID: video!.uuid, videoUrl: video!.url, snapshotUrl: cover?.url ?? '' }
          return { elemType: ElemType.video, videoElem: { ...videoElem, ...addresses, videoPath: '', snapshotPath: '' } }
        },
      },
    )
  }

  async file(path: string, fileName: string) {
    const file = await this.open(path)
    const fileElem = { path, fileName: fileName || nameOf(path), fileSize: file.size, UUID: '', url: '', localUrl: '' }
    return this.keep(
      { elemType: ElemType.file, fileElem },
      {
        prepare: async (upload) => {
          const [stored] = await upload([{ file, name: fileElem.fileName }])
          return { elemType: ElemType.file, fileElem: { ...fileElem, path: '', UUID: stored!.uuid, url: stored!.url } }
        },
      },
    )
  }

  forward = async (forwardOf: string) => this.keep(contentOf(await this.find(forwardOf)), { forwardOf })

  /** Today every app that reads merged messages shows them; `_compatibleText` was for those that could not. */
  merger = (msgIDs: string[], title: string, abstractList: string[], _compatibleText: string) =>
    this.keep({ elemType: ElemType.merged, mergerElem: { title, abstractList } }, { merged: msgIDs })

  private keep(content: Content, more: Omit<Made, 'message'> = {}): Created {
    const id = newID()
    const self = this.self()
    const message = messageWith({
      ...content,
      id,
      sender: self?.userID ?? '',
      nickName: self?.nickName ?? '',
      faceUrl: self?.faceUrl ?? '',
      timestamp: Math.ceil(Date.now() / 1000),
      isSelf: true,
      status: MessageStatus.sending,
    })
    this.made.set(id, { message, ...more })
    return { id, messageInfo: structuredClone(message) }
  }

  private async open(path: string): Promise<Blob> {
    const disk = await this.disk()
    if (!path || !(await disk.exists(path))) throw new ChatRefusal(ChatCode.noFile, 'filePath is not found')
    return disk.read(path)
  }
}
