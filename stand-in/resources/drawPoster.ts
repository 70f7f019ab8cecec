import QRCode from 'qrcode'
import { bytesInline } from '../shared/base64'
import { checksum } from '../shared/checksum'
import adviser from './posters/adviser.png?inline'
import contract from './posters/contract.png?inline'
import debt from './posters/debt.png?inline'
import family from './posters/family.png?inline'
import greeting from './posters/greeting.png?inline'
import labour from './posters/labour.png?inline'

/** In sixteen greys, two points a byte; the fifth grey takes the poster's colour. */
const drawings = { contract, debt, adviser, labour, family, greeting }
export type Drawing = keyof typeof drawings

/** 600 points, behind the byte with which every line begins. */
const lineLength = 301
/** Where the code goes. */
const card = { left: 165, top: 515, size: 270 }

const through = async (bytes: Uint8Array<ArrayBuffer>, change: CompressionStream | DecompressionStream) =>
  new Uint8Array(await new Response(new Blob([bytes]).stream().pipeThrough(change)).arrayBuffer())

/** The parts of a PNG file, by their names. */
function partsOf(png: Uint8Array<ArrayBuffer>) {
  const parts = new Map<string, Uint8Array<ArrayBuffer>>()
  const view = new DataView(png.buffer, png.byteOffset)
  for (let at = 8; at < png.length; at += view.getUint32(at) + 12)
    parts.set(String.fromCharCode(...png.subarray(at + 4, at + 8)), png.slice(at + 8, at + 8 + view.getUint32(at)))
  return parts
}

function part(name: string, content: Uint8Array<ArrayBuffer>) {
  const bytes = new Uint8Array(content.length + 12)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, content.length)
  bytes.set(new TextEncoder().encode(name), 4)
  bytes.set(content, 8)
  view.setUint32(content.length + 8, checksum(bytes.subarray(4, content.length + 8)))
  return bytes
}

/** From dark over the colour itself to white. */
function palette(colour: string) {
  const channels = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))
  return Uint8Array.from({ length: 16 * 3 }, (_, index) => {
    const level = Math.floor(index / 3)
    const channel = channels[index % 3]!
    return level <= 4 ? channel * (0.3 + 0.7 * (level / 4)) : channel + (255 - channel) * ((level - 4) / 11)
  })
}

/** Draws the code's dark squares, or dots as mini programs have them. */
function drawCode(points: Uint8Array, address: string, isDotted: boolean) {
  const { size, data } = QRCode.create(address, { errorCorrectionLevel: 'M' }).modules
  const unit = Math.floor(card.size / size)
  const margin = Math.floor((card.size - unit * size) / 2)
  const isCorner = ({ column, row }: { column: number; row: number }) =>
    row < 7 ? column < 7 || column >= size - 7 : row >= size - 7 && column < 7
  for (const [index, isDark] of data.entries()) {
    if (!isDark) continue
    const [column, row] = [index % size, Math.floor(index / size)]
    for (let y = 0; y < unit; y++)
      for (let x = 0; x < unit; x++) {
        const isOutside = Math.hypot(x + 0.5 - unit / 2, y + 0.5 - unit / 2) > unit / 2
        if (isDotted && isOutside && !isCorner({ column, row })) continue
        const [left, top] = [card.left + margin + column * unit + x, card.top + margin + row * unit + y]
        points[top * lineLength + 1 + (left >> 1)]! &= left & 1 ? 0xf0 : 0x0f
      }
  }
}

/** One of the posters in a colour such as "#0151ca", with a code that leads to the address, as a PNG file. */
export async function drawPoster(drawing: Drawing, colour: string, address: string, { isDotted = false } = {}): Promise<Blob> {
  const parts = partsOf(bytesInline(drawings[drawing]))
  const points = await through(parts.get('IDAT')!, new DecompressionStream('deflate'))
  drawCode(points, address, isDotted)
  const head = parts.get('IHDR')!
  head[9] = 3 // its points are places in the palette
  const content = await through(points, new CompressionStream('deflate'))
  const body = [part('IHDR', head), part('PLTE', palette(colour)), part('IDAT', content), part('IEND', new Uint8Array())]
  return new Blob([new Uint8Array([137, 80, 78, 71, 13, 10, 26, 10]), ...body], { type: 'image/png' })
}
