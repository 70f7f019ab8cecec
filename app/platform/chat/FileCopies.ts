import { ChatCode } from './answer'
import type { Disk } from './disk'
import type { DownloadProgress } from './events'
import type { Message } from './message'
import { ElemType, type ImageType } from './values'

interface Source {
  uuid: string
  url: string
  name: string
}

/** The file of a message that is asked for. */
export function sourceOf(message: Message, elemType: ElemType, imageType: ImageType, isSnapshot: boolean): Source | null {
  const { imageElem, soundElem, videoElem, fileElem } = message
  const picture = imageElem?.imageList.find(({ type }) => type === imageType)
  if (elemType === ElemType.image && picture) return { uuid: picture.uuid, url: picture.url, name: 'image.jpg' }
  if (elemType === ElemType.sound && soundElem) return { uuid: soundElem.UUID, url: soundElem.url, name: 'sound.m4a' }
  if (elemType === ElemType.file && fileElem) return { uuid: fileElem.UUID, url: fileElem.url, name: fileElem.fileName }
  if (elemType !== ElemType.video || !videoElem) return null
  if (isSnapshot) return { uuid: `${videoElem.UUID}s`, url: videoElem.snapshotUrl, name: 'snapshot.jpg' }
  return { uuid: videoElem.UUID, url: videoElem.videoUrl, name: 'video.mp4' }
}

/** The messages' files that were downloaded to this phone. */
export class FileCopies {
  private readonly paths = new Map<string, string>()
  private readonly running = new Map<string, Promise<string>>()

  constructor(
    private readonly disk: Disk,
    private readonly report: (progress: DownloadProgress) => void,
  ) {}

  /** Finds those of earlier runs. */
  async look() {
    const disk = await this.disk()
    for (const path of await disk.list(await disk.tempDir())) {
      const [, uuid] = /\/chat-(\w+)-[^/]+$/.exec(path) ?? []
      if (uuid) this.paths.set(uuid, path)
    }
  }

  /** Removes them all. */
  async remove() {
    await this.look()
    const disk = await this.disk()
    await Promise.all([...this.paths.values()].map((path) => disk.delete(path)))
    this.paths.clear()
  }

  /** Names the local copies in a message. */
  fill = (message: Message): Message => {
    const { imageElem, soundElem, videoElem, fileElem } = message
    const pathOf = (uuid: string) => this.paths.get(uuid) ?? ''
    for (const picture of imageElem?.imageList ?? []) picture.localUrl = pathOf(picture.uuid)
    if (soundElem) soundElem.localUrl = pathOf(soundElem.UUID)
    if (fileElem) fileElem.localUrl = pathOf(fileElem.UUID)
    if (videoElem) {
      videoElem.localVideoUrl = pathOf(videoElem.UUID)
      videoElem.localSnapshotUrl = pathOf(`${videoElem.UUID}s`)
    }
    return message
  }

  async download(source: Source, about: Pick<DownloadProgress, 'msgID' | 'elemType' | 'imageType' | 'isSnapshot'>) {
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

  private async copyOf(source: Source, onProgress: (current: number, total: number) => void): Promise<string> {
    const known = this.paths.get(source.uuid)
    if (known && (await (await this.disk()).exists(known))) return known
    const running = this.running.get(source.uuid) ?? this.fetch(source, onProgress).finally(() => this.running.delete(source.uuid))
    this.running.set(source.uuid, running)
    return running
  }

  private async fetch({ uuid, url, name }: Source, onProgress: (current: number, total: number) => void): Promise<string> {
    const disk = await this.disk()
    const path = `${await disk.tempDir()}/chat-${uuid}-${name.replace(/[/\\]/g, '_')}`
    if ((await disk.toFile(url, path, { onProgress })) !== 'done') throw new Error('下载失败')
    this.paths.set(uuid, path)
    return path
  }
}
