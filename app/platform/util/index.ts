import { md5Hex } from './md5'
import { microTime } from './microTime'
import { runInWorker } from './runInWorker'
import { hmacSha1Hex, sha1Hex } from './sha1'
import { uuidV1, uuidV4 } from './uuid'

let canvas: CanvasRenderingContext2D | undefined

export const util = {
  hmacSha1Hex,
  sha1Hex,
  md5Hex,
  uuidV1,
  uuidV4,
  microTime,
  runInWorker,

  /** In CSS pixels; the font as in a style, such as "14px sans-serif". */
  textWidth(text: string, font: string): number {
    canvas ??= document.createElement('canvas').getContext('2d')!
    canvas.font = font
    return canvas.measureText(text).width
  },
}
