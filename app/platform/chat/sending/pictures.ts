import { ImageType } from '../protocol/values'

interface PictureVersion {
  type: ImageType
  file: Blob
  width: number
  height: number
}

/** The longest side of each smaller version. */
const versionSides = [
  [ImageType.big, 1440],
  [ImageType.small, 720],
] as const

async function shrink(bitmap: ImageBitmap, scale: number) {
  const canvas = new OffscreenCanvas(Math.round(bitmap.width * scale), Math.round(bitmap.height * scale))
  canvas.getContext('2d')!.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  return { file: await canvas.convertToBlob({ type: 'image/webp', quality: 0.85 }), width: canvas.width, height: canvas.height }
}

export async function pictureSize(file: Blob): Promise<{ width: number; height: number }> {
  const bitmap = await createImageBitmap(file).catch(() => null)
  const size = { width: bitmap?.width ?? 0, height: bitmap?.height ?? 0 }
  bitmap?.close()
  return size
}

/** The original and its smaller versions. GIFs, small pictures and undecodable ones are used unchanged for each version. */
export async function createImageVersions(file: Blob): Promise<PictureVersion[]> {
  const bitmap = await createImageBitmap(file).catch(() => null)
  const original = { type: ImageType.original, file, width: bitmap?.width ?? 0, height: bitmap?.height ?? 0 }
  const versions: PictureVersion[] = [original]
  for (const [type, side] of versionSides) {
    const scale = bitmap ? side / Math.max(bitmap.width, bitmap.height) : 1
    versions.push(scale < 1 && file.type !== 'image/gif' ? { type, ...(await shrink(bitmap!, scale)) } : { ...original, type })
  }
  bitmap?.close()
  return versions
}
