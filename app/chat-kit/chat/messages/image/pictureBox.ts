import { isWide } from '../../../core/screenForm'

const widest = isWide ? 300 : 150
const least = 64

interface Size {
  width: number
  height: number
}

interface Limits {
  highest: number
  /** A small one is shown larger than it is. */
  grows?: boolean
}

/** The place that a picture takes in the chat. It is known before the picture has come, so that nothing moves then. */
export function pictureBox({ width, height }: Size, { highest, grows }: Limits): Size {
  if (!width || !height) return { width: widest, height: widest }
  const scale = Math.min(widest / width, highest / height, grows ? Number.POSITIVE_INFINITY : 1)
  const side = (length: number) => Math.max(least, Math.round(length * scale))
  return { width: side(width), height: side(height) }
}
