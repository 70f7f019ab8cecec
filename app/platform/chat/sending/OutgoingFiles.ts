import { fileNameOf } from '../../files/disk'
import { util } from '../../util'
import type { StoredFile, Upload } from '../line/Uploads'
import type { Disk } from '../phone/disk'
import { type Content, coverIDOf } from '../protocol/message'
import { ChatCode, ChatError } from '../protocol/response'
import { createImageVersions, pictureSize } from './pictures'

type Uploader = (uploads: Upload[]) => Promise<StoredFile[]>

/** The local files that the user sends. */
export class OutgoingFiles {
  constructor(private readonly disk: Disk) {}

  async open(path: string): Promise<Blob> {
    const disk = await this.disk()
    if (!path || !(await disk.exists(path))) throw new ChatError(ChatCode.noFile, 'filePath is not found')
    return disk.read(path)
  }

  async imageSizeOf(path: string) {
    return path ? pictureSize(await this.open(path)) : { width: 0, height: 0 }
  }

  /** Uploads the content's local files, if any. Returns the content with their URLs in place of local paths. */
  async uploadFiles(content: Content, upload: Uploader): Promise<Content> {
    const { imageElem, soundElem, videoElem, fileElem } = content
    if (imageElem?.path) {
      const versions = await createImageVersions(await this.open(imageElem.path))
      const storedFiles = await upload(versions.map(({ file }) => ({ file, name: fileNameOf(imageElem.path) })))
      const imageList = versions.map(({ file: { size }, ...version }, index) => ({
        ...version,
        ...storedFiles[index]!,
        size,
        localUrl: '',
      }))
      return { ...content, imageElem: { path: '', imageList } }
    }
    if (soundElem?.path) {
      const [sound] = await upload([{ file: await this.open(soundElem.path), name: fileNameOf(soundElem.path) }])
      return { ...content, soundElem: { ...soundElem, path: '', UUID: sound!.uuid, url: sound!.url } }
    }
    if (fileElem?.path) {
      const [file] = await upload([{ file: await this.open(fileElem.path), name: fileElem.fileName }])
      return { ...content, fileElem: { ...fileElem, path: '', UUID: file!.uuid, url: file!.url } }
    }
    if (!videoElem?.videoPath) return content
    const { videoPath, snapshotPath } = videoElem
    const videoFile = await this.open(videoPath)
    const typedVideoFile = videoFile.type
      ? videoFile
      : videoFile.slice(0, videoFile.size, `video/${videoPath.split('.').at(-1)!.toLowerCase()}`)
    const UUID = util.uuidV4()
    const cover = snapshotPath ? [{ file: await this.open(snapshotPath), name: fileNameOf(snapshotPath), uuid: coverIDOf(UUID) }] : []
    const [video, snapshot] = await upload([{ file: typedVideoFile, name: fileNameOf(videoPath), uuid: UUID }, ...cover])
    const remoteFields = { UUID, videoUrl: video!.url, snapshotUrl: snapshot?.url ?? '' }
    return { ...content, videoElem: { ...videoElem, ...remoteFields, videoPath: '', snapshotPath: '' } }
  }
}
