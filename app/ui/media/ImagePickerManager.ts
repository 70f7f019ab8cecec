import { type Picked, pickers } from '../../platform/pickers'
import { Attachment } from '../../services/uploads/Attachment'
import { askPermission } from '../permissions/askPermission'
import { showActionSheet } from '../sheets/showActionSheet'

const defaultMax = 8
const maxEvidence = 16
const maxImages = 99
const documentExtensions = ['pdf', 'doc', 'txt', 'docx', 'png', 'jpg', 'jpeg']

const chooseSource = () => showActionSheet({ camera: '拍照', gallery: '相册' })

async function pickPhoto(source: 'camera' | 'gallery' | undefined): Promise<Picked | null> {
  if (source === 'camera') return ImagePickerManager.photographOrTakeVideo()
  if (source === 'gallery') return (await ImagePickerManager.selectMultiImage({ maxAssets: 1 }))[0] ?? null
  return null
}

/** Returns one photo or image. With `isMul`, the user may choose several images from the gallery. */
function albumPhotographGetImages(): Promise<Picked | null>
function albumPhotographGetImages(options: { isMul: true }): Promise<Picked[]>
async function albumPhotographGetImages({ isMul = false } = {}): Promise<Picked | null | Picked[]> {
  const source = await chooseSource()
  if (isMul && source === 'gallery') return ImagePickerManager.selectMultiImage({ maxAssets: maxImages })
  const photo = await pickPhoto(source)
  return isMul ? (photo ? [photo] : []) : photo
}

/**
 * Lets the user choose images, videos and documents, after asking for the phone's permission. If the user refuses or cancels, the
 * result is null or an empty list.
 */
export const ImagePickerManager = {
  async selectMultiImage({ maxAssets = defaultMax } = {}): Promise<Picked[]> {
    return (await askPermission('photo')) ? pickers.imageGrid({ max: maxAssets }) : []
  },

  async selectEvidenceMultiImage(): Promise<Attachment[]> {
    const images = await ImagePickerManager.selectMultiImage({ maxAssets: maxEvidence })
    return images.map(({ path, name }) => new Attachment({ path, name: name, type: 2 }))
  },

  /** A photo, or one image from the gallery. */
  selectSinglePhotoType: async (): Promise<Picked | null> => pickPhoto(await chooseSource()),

  albumPhotographGetImages,

  /** A photo, or any number of images. */
  async selectImagePhotoType(): Promise<Picked[]> {
    const source = await chooseSource()
    if (source === 'gallery') return ImagePickerManager.selectMultiImageOrVideo()
    const photo = await pickPhoto(source)
    return photo ? [photo] : []
  },

  /** A document or an image. With `onlyImage`, the user is not asked which. */
  async selectFileOrImage({ onlyImage = false } = {}): Promise<Picked | null> {
    const kind = onlyImage ? 'image' : await showActionSheet({ file: '上传文件', image: '上传照片' })
    if (kind === 'image') return pickPhoto('gallery')
    if (kind !== 'file' || !(await askPermission('storage', { explains: false }))) return null
    return (await pickers.documents({ extensions: documentExtensions }))[0] ?? null
  },

  /** A video from the gallery. */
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
