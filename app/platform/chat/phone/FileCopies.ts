import type { DownloadProgress } from '../protocol/events'
import { type Content, conversationIDOf, coverIDOf, type Message } from '../protocol/message'
import { ChatCode } from '../protocol/response'
import type { ChatStorage } from './ChatStorage'
import type { Disk } from './disk'
import type { RemoteFile } from './remoteFileOf'

/** The paths of a conversation's files, by their uuids. */
interface ConversationFiles {
  conversationID: string
  paths: Record<string, string>
}

const toFileName = (text: string) => text.replace(/[/\\]/g, '_').replace(/^\.*$/, '_')
/** Removes a URL with a leading slash, because the app would take it for a path on this phone. */
const toSafeUrl = (url: string) => (/^\//.test(url) ? '' : url)

/** The message files on this phone: downloads, each in its own folder, and the originals of files that the user has sent. */
export class FileCopies {
  private readonly paths = new Map<string, string>()
  private readonly filesByConversation = new Map<string, ConversationFiles>()
  private readonly runningDownloads = new Map<string, Promise<string>>()
  private chatStorage: ChatStorage | null = null
  private abortController = new AbortController()

  constructor(
    private readonly disk: Disk,
    private readonly report: (progress: DownloadProgress) => void,
  ) {}

  /** Switches to the files of an account. */
  async open(chatStorage: ChatStorage) {
    const storedFiles = await chatStorage.readAll<ConversationFiles>('files')
    this.paths.clear()
    this.filesByConversation.clear()
    this.chatStorage = chatStorage
    for (const conversationFiles of storedFiles) this.filesByConversation.set(conversationFiles.conversationID, conversationFiles)
    for (const { paths } of storedFiles) for (const [uuid, path] of Object.entries(paths)) this.paths.set(uuid, path)
    this.forgetDeletedFiles().catch(() => {}) // fails without a `disk`, but then no files exist
  }

  /** Removes a conversation's files from the list, and deletes the temporary ones unless `isNeeded` returns true. */
  async remove(conversationID: string, isNeeded: (path: string) => boolean) {
    const { paths = {} } = this.filesByConversation.get(conversationID) ?? {}
    this.filesByConversation.delete(conversationID)
    this.chatStorage?.set(`files/${conversationID}`)
    for (const uuid of Object.keys(paths)) this.paths.delete(uuid)
    const disk = await this.disk()
    const tempFolder = `${await disk.tempDir()}/`
    const unneededPaths = [...new Set(Object.values(paths))].filter((path) => path.startsWith(tempFolder) && !isNeeded(path))
    await Promise.all(unneededPaths.map(this.deleteFile))
  }

  /** Cancels running downloads. */
  stop() {
    this.abortController.abort()
    this.abortController = new AbortController()
  }

  /** Deletes the downloads of all accounts. */
  async removeAll() {
    this.stop()
    await Promise.allSettled(this.runningDownloads.values())
    this.paths.clear()
    this.filesByConversation.clear()
    const disk = await this.disk()
    const folders = (await disk.list(await disk.tempDir())).filter((path) => /\/chat-[^/]+$/.test(path))
    await Promise.all(folders.map(async (folder) => Promise.all((await disk.list(folder)).map(this.deleteFile))))
  }

  /** Sets a message's local paths. Paths from the service or the sender are removed: they could name any file on this phone. */
  setLocalPaths = (message: Message): Message => {
    const { imageElem, soundElem, videoElem, fileElem } = message
    const pathOf = (uuid: string) => this.paths.get(uuid) ?? ''
    if (imageElem) imageElem.path = ''
    for (const picture of imageElem?.imageList ?? [])
      Object.assign(picture, { url: toSafeUrl(picture.url), localUrl: pathOf(picture.uuid) })
    for (const elem of [soundElem, fileElem])
      if (elem) Object.assign(elem, { path: '', url: toSafeUrl(elem.url), localUrl: pathOf(elem.UUID) })
    if (videoElem)
      Object.assign(videoElem, {
        videoPath: '',
        videoUrl: toSafeUrl(videoElem.videoUrl),
        localVideoUrl: pathOf(videoElem.UUID),
        snapshotPath: '',
        snapshotUrl: toSafeUrl(videoElem.snapshotUrl),
        localSnapshotUrl: pathOf(coverIDOf(videoElem.UUID)),
      })
    return message
  }

  /** Registers a sent message's original files as its local copies, so that they need no download. */
  registerSentFiles(sentMessage: Message, { imageElem, soundElem, videoElem, fileElem }: Content): Message {
    this.setLocalPaths(sentMessage)
    const registerOwnPath = (uuid: string, path: string) => path && this.registerPath(uuid, path, conversationIDOf(sentMessage))
    if (sentMessage.imageElem && imageElem) {
      sentMessage.imageElem.path = imageElem.path
      for (const { uuid } of sentMessage.imageElem.imageList) registerOwnPath(uuid, imageElem.path)
    }
    if (sentMessage.soundElem && soundElem) {
      sentMessage.soundElem.path = soundElem.path
      registerOwnPath(sentMessage.soundElem.UUID, soundElem.path)
    }
    if (sentMessage.fileElem && fileElem) {
      sentMessage.fileElem.path = fileElem.path
      registerOwnPath(sentMessage.fileElem.UUID, fileElem.path)
    }
    if (sentMessage.videoElem && videoElem) {
      const { videoPath, snapshotPath } = videoElem
      Object.assign(sentMessage.videoElem, { videoPath, snapshotPath })
      registerOwnPath(sentMessage.videoElem.UUID, videoPath)
      registerOwnPath(coverIDOf(sentMessage.videoElem.UUID), snapshotPath)
    }
    return sentMessage
  }

  async download(remoteFile: RemoteFile, fileKey: Pick<DownloadProgress, 'msgID' | 'elemType' | 'imageType' | 'isSnapshot'>) {
    const progress = { ...fileKey, currentSize: 0, totalSize: -1, isFinished: false, isError: false, errorCode: 0, errorDesc: '', path: '' }
    try {
      const path = await this.getLocalPath(remoteFile, (currentSize, totalSize) => {
        Object.assign(progress, { currentSize, totalSize })
        this.report({ ...progress })
      })
      this.report({ ...progress, isFinished: true, path })
    } catch (error) {
      this.report({ ...progress, isError: true, errorCode: ChatCode.disconnected, errorDesc: (error as Error).message })
    }
  }

  /** Deletes a file, and its folder if that is empty then. */
  private deleteFile = async (path: string) => {
    const disk = await this.disk()
    await disk.delete(path).catch(() => {}) // old temporary files may already be deleted
    const folder = path.slice(0, path.lastIndexOf('/'))
    if (folder !== (await disk.tempDir())) await disk.delete(folder).catch(() => {})
  }

  /** Forgets files that were deleted when the app cleaned up old temporary files. */
  private async forgetDeletedFiles() {
    const disk = await this.disk()
    const folder = await disk.tempDir()
    const existingEntries = new Set(await disk.list(folder))
    const entryOf = (path: string) => path.slice(0, `${path}/`.indexOf('/', folder.length + 1))
    const isDeleted = (path: string) => path.startsWith(`${folder}/`) && !existingEntries.has(entryOf(path))
    for (const { paths } of this.filesByConversation.values())
      for (const [uuid, path] of Object.entries(paths)) {
        if (!isDeleted(path)) continue
        delete paths[uuid]
        this.paths.delete(uuid)
      }
  }

  private async getLocalPath(remoteFile: RemoteFile, onProgress: (current: number, total: number) => void): Promise<string> {
    const localPath = this.paths.get(remoteFile.uuid)
    if (localPath && (await (await this.disk()).exists(localPath))) return localPath
    const download =
      this.runningDownloads.get(remoteFile.uuid) ??
      this.downloadFile(remoteFile, onProgress).finally(() => this.runningDownloads.delete(remoteFile.uuid))
    this.runningDownloads.set(remoteFile.uuid, download)
    return download
  }

  private async downloadFile(
    { uuid, url, name, conversationID }: RemoteFile,
    onProgress: (current: number, total: number) => void,
  ): Promise<string> {
    const { chatStorage } = this
    const { signal } = this.abortController
    const disk = await this.disk()
    const path = `${await disk.tempDir()}/chat-${toFileName(uuid)}/${toFileName(name)}`
    if ((await disk.toFile(url, path, { onProgress, signal })) !== 'done') throw new Error('下载失败')
    if (chatStorage === this.chatStorage) this.registerPath(uuid, path, conversationID)
    return path
  }

  private registerPath(uuid: string, path: string, conversationID: string) {
    const conversationFiles = this.filesByConversation.get(conversationID) ?? { conversationID, paths: {} }
    conversationFiles.paths[uuid] = path
    this.filesByConversation.set(conversationID, conversationFiles)
    this.paths.set(uuid, path)
    this.chatStorage?.set(`files/${conversationID}`, conversationFiles)
  }
}
