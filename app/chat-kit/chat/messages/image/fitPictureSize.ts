import { isWide } from '../../../core/wideLayout'

const maxWidth = isWide ? 300 : 150
const minSide = 64

interface Size {
  width: number
  height: number
}

interface Limits {
  maxHeight: number
  /** Whether small pictures are enlarged. */
  grows?: boolean
}

/**
 * Returns the size at which the chat shows a picture. It is set before the picture has loaded, so that nothing moves when the
 * picture appears.
 */
export function fitPictureSize({ width, height }: Size, { maxHeight, grows }: Limits): Size {
  if (!width || !height) return { width: maxWidth, height: maxWidth }
  const scale = Math.min(maxWidth / width, maxHeight / height, grows ? Number.POSITIVE_INFINITY : 1)
  const scaleSide = (length: number) => Math.max(minSide, Math.round(length * scale))
  return { width: scaleSide(width), height: scaleSide(height) }
}
