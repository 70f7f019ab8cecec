import { type Picked, pickers } from '../../platform/pickers'
import { SentFile } from '../../services/uploads/SentFile'
import { askPermission } from '../permissions/askPermission'
import { showActionSheet } from '../sheets/showActionSheet'

const usualMost = 8
const mostEvidence = 16
const mostOfAll = 99
const documentExtensions = ['pdf', 'doc', 'txt', 'docx', 'png', 'jpg', 'jpeg']

const cameraOrGallery = () => showActionSheet({ camera: '拍照', gallery: '相册' })

async function openPhoto(source: 'camera' | 'gallery' | undefined): Promise<Picked | null> {
  if (source === 'camera') return ImagePickerManager.photographOrTakeVideo()
  if (source === 'gallery') return (await ImagePickerManager.selectMultiImage({ maxAssets: 1 }))[0] ?? null
  return null
}

/** One photo or picture; with `isMul` as many pictures as the user likes. */
function albumPhotographGetImages(): Promise<Picked | null>
function albumPhotographGetImages(options: { isMul: true }): Promise<Picked[]>
async function albumPhotographGetImages({ isMul = false } = {}): Promise<Picked | null | Picked[]> {
  const source = await cameraOrGallery()
  if (isMul && source === 'gallery') return ImagePickerManager.selectMultiImage({ maxAssets: mostOfAll })
  const photo = await openPhoto(source)
  return isMul ? (photo ? [photo] : []) : photo
}

/**
 * Gets pictures, videos and documents from the user, and the phone's permission first. Whoever refuses or goes back has
 * picked nothing: an empty list, or null.
 */
export const ImagePickerManager = {
  async selectMultiImage({ maxAssets = usualMost } = {}): Promise<Picked[]> {
    return (await askPermission('photo')) ? pickers.imageGrid({ max: maxAssets }) : []
  },

  async selectEvidenceMultiImage(): Promise<SentFile[]> {
    const images = await ImagePickerManager.selectMultiImage({ maxAssets: mostEvidence })
    return images.map(({ path, name }) => new SentFile({ path, name: name, type: 2 }))
  },

  /** A photo, or one picture of the gallery. */
  selectSinglePhotoType: async (): Promise<Picked | null> => openPhoto(await cameraOrGallery()),

  albumPhotographGetImages,

  /** A photo, or any number of pictures. */
  async selectImagePhotoType(): Promise<Picked[]> {
    const source = await cameraOrGallery()
    if (source === 'gallery') return ImagePickerManager.selectMultiImageOrVideo()
    const photo = await openPhoto(source)
    return photo ? [photo] : []
  },

  /** A document or a picture; with `onlyImage` nothing is asked first. */
  async selectFileOrImage({ onlyImage = false } = {}): Promise<Picked | null> {
    const kind = onlyImage ? 'image' : await showActionSheet({ file: '上传文件', image: '上传照片' })
    if (kind === 'image') return openPhoto('gallery')
    if (kind !== 'file' || !(await askPermission('storage', { explains: false }))) return null
    return (await pickers.documents({ extensions: documentExtensions }))[0] ?? null
  },

  /** A video of the gallery. */
  async selectVideo(): Promise<Picked | null> {
    return (await askPermission('camera')) ? pickers.systemVideo() : null
  },

  async selectMultiImageOrVideo(): Promise<Picked[]> {
    return (await askPermission('photo')) ? pickers.systemImages() : []
  },

  async photographOrTakeVideo(): Promise<Picked | null> {
    return (await askPermission('camera')) ? pickers.photo() : null
  },
}
