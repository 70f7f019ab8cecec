export interface SizeLimits {
  /** Limits the longer side, in pixels. Images are never enlarged. */
  maxSide?: number
  /** The shorter side is not reduced below this, so that text in long screenshots stays readable. */
  minSide?: number
}

interface JpegOptions extends SizeLimits {
  /** From 0 to 100. */
  quality?: number
}

/** An image, or with `left` and `top` a part of it. */
interface Drawable {
  image: CanvasImageSource
  left?: number
  top?: number
  width: number
  height: number
}

export async function encodeAsJpeg(
  { image, left = 0, top = 0, width, height }: Drawable,
  { quality = 90, maxSide = Number.POSITIVE_INFINITY, minSide = 0 }: JpegOptions = {},
) {
  const scale = Math.min(1, Math.max(maxSide / Math.max(width, height), minSide / Math.min(width, height)))
  const canvas = new OffscreenCanvas(Math.max(1, Math.round(width * scale)), Math.max(1, Math.round(height * scale)))
  const context = canvas.getContext('2d')!
  context.fillStyle = '#fff' // a JPEG can't be transparent
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(image, left, top, width, height, 0, 0, canvas.width, canvas.height)
  return canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 })
}

/** Decodes an SVG. Only an image element can do that. */
async function decodeSvg(picture: Blob): Promise<Drawable> {
  const image = new Image()
  image.src = URL.createObjectURL(new Blob([picture], { type: 'image/svg+xml' }))
  try {
    await image.decode()
    return { image, width: image.naturalWidth, height: image.naturalHeight }
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

/** Rejects if the file is no image. */
export async function toJpeg(picture: Blob, options?: JpegOptions): Promise<Blob> {
  const bitmap = await createImageBitmap(picture).catch(() => null)
  if (!bitmap) return encodeAsJpeg(await decodeSvg(picture), options)
  try {
    return await encodeAsJpeg({ image: bitmap, width: bitmap.width, height: bitmap.height }, options)
  } finally {
    bitmap.close()
  }
}
