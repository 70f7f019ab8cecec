import { files } from '../files'
import { showTextWhileWaiting } from '../screens/screen'
import { showStorageFull } from '../screens/showStorageFull'
import { util } from '../util'
import { showChoiceGrid } from './ChoiceGrid'
import { showCrop } from './CropScreen'
import { chooseFiles, showSkippedFiles } from './chooseFiles'
import { copyToTempFolder, type Picked } from './copyToTempFolder'
import { type SizeLimits, toJpeg } from './pictures'
import { writeThumbnail } from './videos'

export type { Picked } from './copyToTempFolder'

/** Leaves out files that don't fit into the phone's storage, and tells the user. */
async function copyAll(chosen: File[]): Promise<Picked[]> {
  if (chosen.length === 0) return []
  const copies = await showTextWhileWaiting('正在读取…', Promise.allSettled(chosen.map((file) => copyToTempFolder(file, file.name))))
  const copiedFiles = copies.flatMap((copy) => (copy.status === 'fulfilled' ? copy.value : []))
  const lostCount = chosen.length - copiedFiles.length
  if (lostCount > 0) await showStorageFull(`${lostCount} 个文件`)
  return copiedFiles
}

/** The phone's chooser has no limit. If the user chose too many files, or may edit them, a grid lets them select some. */
async function limitChoice(max: number, chosen: File[], onEdit?: (item: Picked) => void): Promise<File[]> {
  if (chosen.length <= max && !(onEdit && chosen.length)) return chosen
  return showChoiceGrid({ chosen, max, onEdit })
}

/**
 * Chosen files are copied to the temporary folder. Without a choice, the result is an empty list or null. Import everything that
 * is needed after a choice statically: if loading it failed on a bad connection, the choice would be lost.
 */
export const pickers = {
  async imageGrid({ max }: { max: number }): Promise<Picked[]> {
    return copyAll(await limitChoice(max, await chooseFiles({ what: '图片', accept: 'image/*', multiple: max > 1 })))
  },

  async gallery({ max = 9, onEdit }: { max?: number; onEdit?: (item: Picked) => void } = {}): Promise<Picked[]> {
    return copyAll(await limitChoice(max, await chooseFiles({ what: '图片和视频', accept: 'image/*,video/*', multiple: max > 1 }), onEdit))
  },

  systemImages: async (): Promise<Picked[]> => copyAll(await chooseFiles({ what: '图片', accept: 'image/*', multiple: true })),

  async systemVideo(): Promise<Picked | null> {
    const [picked] = await copyAll(await chooseFiles({ what: '视频', accept: 'video/*' }))
    return picked ?? null
  },

  async photo(): Promise<Picked | null> {
    const [picked] = await copyAll(await chooseFiles({ what: '图片', accept: 'image/*', capture: true }))
    return picked ?? null
  },

  /** The app's own camera: a tap takes a photo, a long press a video. */
  async capture({ minSeconds = 1, maxSeconds = 15 } = {}): Promise<{ item: Picked; editChosen: boolean } | null> {
    const { showCamera } = await import('./camera/CameraScreen')
    const shot = await showCamera({ minSeconds, maxSeconds })
    if (!shot) return null
    const extension = { 'image/jpeg': 'jpg', 'video/mp4': 'mp4' }[shot.content.type] ?? shot.content.type.split('/')[1]
    const [item] = await copyAll([new File([shot.content], `${Date.now()}.${extension}`, { type: shot.content.type })])
    return item ? { item, editChosen: shot.editChosen } : null
  },

  /** `extensions` have no dot. Some phones offer other files, too. These are left out, and the user is told. */
  async documents({
    extensions = [],
    audio = false,
    multiple = false,
  }: {
    extensions?: string[]
    audio?: boolean
    multiple?: boolean
  } = {}) {
    const accept = audio ? 'audio/*' : extensions.map((extension) => `.${extension}`).join(',')
    const chosen = await chooseFiles({ what: audio ? '音频' : '文件', accept, multiple })
    const isWanted = ({ name }: File) => extensions.length === 0 || extensions.includes(name.split('.').at(-1)!.toLowerCase())
    await showSkippedFiles(
      `只能选择 ${extensions.join('、')} 格式的文件`,
      chosen.filter((file) => !isWanted(file)),
    )
    return copyAll(chosen.filter(isWanted))
  },

  async crop(path: string, title?: string): Promise<string | null> {
    const picture = await showCrop(await files.url(path), title)
    if (!picture) return null
    const target = `${await files.tempDir()}/${util.uuidV4()}.jpg`
    await files.write(target, picture)
    return target
  },

  /** Resolves to null if the file is no image. */
  async compressToJpeg(path: string, target: string, sizeLimits: SizeLimits = { maxSide: 2560, minSide: 1080 }): Promise<string | null> {
    const picture = await toJpeg(await files.read(path), sizeLimits).catch(() => null)
    if (!picture) return null
    await files.write(target, picture)
    return target
  },

  videoThumbnail: writeThumbnail,
}
