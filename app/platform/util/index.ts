import { hmacSha1Hex, sha1Hex } from './hashes'
import { microTime } from './microTime'
import { uuidV1, uuidV4 } from './uuid'

let canvas: CanvasRenderingContext2D | undefined

export const util = {
  hmacSha1Hex,
  sha1Hex,
  uuidV1,
  uuidV4,
  microTime,

  /** In CSS pixels; the font as in a style, such as "14px sans-serif". */
  textWidth(text: string, font: string): number {
    canvas ??= document.createElement('canvas').getContext('2d')!
    canvas.font = font
    return canvas.measureText(text).width
  },
}
