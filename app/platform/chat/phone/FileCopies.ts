import { ChatCode } from '../protocol/answer'
import type { DownloadProgress } from '../protocol/events'
import { type Content, conversationIDOf, coverIDOf, type Message } from '../protocol/message'
import type { ChatStorage } from './ChatStorage'
import type { Disk } from './disk'
import type { RemoteFile } from './remoteFileOf'

/** The paths of a conversation's files, by their uuids. */
interface ConversationFiles {
  conversationID: string
  paths: Record<string, string>
}

const asName = (text: string) => text.replace(/[/\\]/g, '_').replace(/^\.*$/, '_')
/** Rejects a URL with a leading slash, because it would be taken for a path on this phone. */
const asAddress = (url: string) => (/^\//.test(url) ? '' : url)

/**
 * The files of messages that are on this phone: downloads, each in its own folder, and files that the user has sent from here.
 */
export class FileCopies {
  private readonly paths = new Map<string, string>()
  private readonly filesByConversation = new Map<string, ConversationFiles>()
  private readonly running = new Map<string, Promise<string>>()
  private chatStorage: ChatStorage | null = null
  private stopping = new AbortController()

  constructor(
    private readonly disk: Disk,
    private readonly report: (progress: DownloadProgress) => void,
  ) {}

  /** Switches to the files of an account. */
  async open(chatStorage: ChatStorage) {
    const stored = await chatStorage.readAll<ConversationFiles>('files')
    this.paths.clear()
    this.filesByConversation.clear()
    this.chatStorage = chatStorage
    for (const files of stored) this.filesByConversation.set(files.conversationID, files)
    for (const { paths } of stored) for (const [uuid, path] of Object.entries(paths)) this.paths.set(uuid, path)
    this.forgetGone().catch(() => {}) // fails without a disk, where there are no files either
  }

  /** Removes a conversation's files from the list, and deletes the temporary ones unless `isNeeded` returns true. */
  async remove(conversationID: string, isNeeded: (path: string) => boolean) {
    const { paths = {} } = this.filesByConversation.get(conversationID) ?? {}
    this.filesByConversation.delete(conversationID)
    this.chatStorage?.set(`files/${conversationID}`)
    for (const uuid of Object.keys(paths)) this.paths.delete(uuid)
    const disk = await this.disk()
    const own = `${await disk.tempDir()}/`
    const gone = [...new Set(Object.values(paths))].filter((path) => path.startsWith(own) && !isNeeded(path))
    await Promise.all(gone.map(this.erase))
  }

  /** Cancels running downloads. */
  stop() {
    this.stopping.abort()
    this.stopping = new AbortController()
  }

  /** Deletes the downloads of all accounts. */
  async removeAll() {
    this.stop()
    await Promise.allSettled(this.running.values())
    this.paths.clear()
    this.filesByConversation.clear()
    const disk = await this.disk()
    const folders = (await disk.list(await disk.tempDir())).filter((path) => /\/chat-[^/]+$/.test(path))
    await Promise.all(folders.map(async (folder) => Promise.all((await disk.list(folder)).map(this.erase))))
  }

  /** Sets a message's local paths. Paths from the service or the sender are removed: they could name any file on this phone. */
  fill = (message: Message): Message => {
    const { imageElem, soundElem, videoElem, fileElem } = message
    const pathOf = (uuid: string) => this.paths.get(uuid) ?? ''
    if (imageElem) imageElem.path = ''
    for (const picture of imageElem?.imageList ?? [])
      Object.assign(picture, { url: asAddress(picture.url), localUrl: pathOf(picture.uuid) })
    for (const elem of [soundElem, fileElem])
      if (elem) Object.assign(elem, { path: '', url: asAddress(elem.url), localUrl: pathOf(elem.UUID) })
    if (videoElem)
      Object.assign(videoElem, {
        videoPath: '',
        videoUrl: asAddress(videoElem.videoUrl),
        localVideoUrl: pathOf(videoElem.UUID),
        snapshotPath: '',
        snapshotUrl: asAddress(videoElem.snapshotUrl),
        localSnapshotUrl: pathOf(coverIDOf(videoElem.UUID)),
      })
    return message
  }

  /** Registers a sent message's original files as its local copies, so that they need no download. */
  keepOwn(sent: Message, { imageElem, soundElem, videoElem, fileElem }: Content): Message {
    this.fill(sent)
    const keep = (uuid: string, path: string) => path && this.keep(uuid, path, conversationIDOf(sent))
    if (sent.imageElem && imageElem) {
      sent.imageElem.path = imageElem.path
      for (const { uuid } of sent.imageElem.imageList) keep(uuid, imageElem.path)
    }
    if (sent.soundElem && soundElem) {
      sent.soundElem.path = soundElem.path
      keep(sent.soundElem.UUID, soundElem.path)
    }
    if (sent.fileElem && fileElem) {
      sent.fileElem.path = fileElem.path
      keep(sent.fileElem.UUID, fileElem.path)
    }
    if (sent.videoElem && videoElem) {
      const { videoPath, snapshotPath } = videoElem
      Object.assign(sent.videoElem, { videoPath, snapshotPath })
      keep(sent.videoElem.UUID, videoPath)
      keep(coverIDOf(sent.videoElem.UUID), snapshotPath)
    }
    return sent
  }

  async download(source: RemoteFile, about: Pick<DownloadProgress, 'msgID' | 'elemType' | 'imageType' | 'isSnapshot'>) {
    const progress = { ...about, currentSize: 0, totalSize: -1, isFinished: false, isError: false, errorCode: 0, errorDesc: '', path: '' }
    try {
      const path = await this.copyOf(source, (currentSize, totalSize) => {
        Object.assign(progress, { currentSize, totalSize })
        this.report({ ...progress })
      })
      this.report({ ...progress, isFinished: true, path })
    } catch (error) {
      this.report({ ...progress, isError: true, errorCode: ChatCode.disconnected, errorDesc: (error as Error).message })
    }
  }

  /** Deletes a file, and its folder if that is empty then. */
  private erase = async (path: string) => {
    const disk = await this.disk()
    await disk.delete(path).catch(() => {}) // old temporary files may already be deleted
    const folder = path.slice(0, path.lastIndexOf('/'))
    if (folder !== (await disk.tempDir())) await disk.delete(folder).catch(() => {})
  }

  /** Forgets files that were deleted when the app cleaned up old temporary files. */
  private async forgetGone() {
    const disk = await this.disk()
    const folder = await disk.tempDir()
    const there = new Set(await disk.list(folder))
    const entryOf = (path: string) => path.slice(0, `${path}/`.indexOf('/', folder.length + 1))
    const isGone = (path: string) => path.startsWith(`${folder}/`) && !there.has(entryOf(path))
    for (const { paths } of this.filesByConversation.values())
      for (const [uuid, path] of Object.entries(paths)) {
        if (!isGone(path)) continue
        delete paths[uuid]
        this.paths.delete(uuid)
      }
  }

  private async copyOf(source: RemoteFile, onProgress: (current: number, total: number) => void): Promise<string> {
    const known = this.paths.get(source.uuid)
    if (known && (await (await this.disk()).exists(known))) return known
    const running = this.running.get(source.uuid) ?? this.fetch(source, onProgress).finally(() => this.running.delete(source.uuid))
    this.running.set(source.uuid, running)
    return running
  }

  private async fetch(
    { uuid, url, name, conversationID }: RemoteFile,
    onProgress: (current: number, total: number) => void,
  ): Promise<string> {
    const { chatStorage } = this
    const { signal } = this.stopping
    const disk = await this.disk()
    const path = `${await disk.tempDir()}/chat-${asName(uuid)}/${asName(name)}`
    if ((await disk.toFile(url, path, { onProgress, signal })) !== 'done') throw new Error('下载失败')
    if (chatStorage === this.chatStorage) this.keep(uuid, path, conversationID)
    return path
  }

  private keep(uuid: string, path: string, conversationID: string) {
    const files = this.filesByConversation.get(conversationID) ?? { conversationID, paths: {} }
    files.paths[uuid] = path
    this.filesByConversation.set(conversationID, files)
    this.paths.set(uuid, path)
    this.chatStorage?.set(`files/${conversationID}`, files)
  }
}
