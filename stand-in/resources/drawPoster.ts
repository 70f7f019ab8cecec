import QRCode from 'qrcode'
import { bytesOfDataUrl } from '../shared/base64'
import { checksum } from '../shared/checksum'
import adviser from './posters/adviser.png?inline'
import contract from './posters/contract.png?inline'
import debt from './posters/debt.png?inline'
import family from './posters/family.png?inline'
import greeting from './posters/greeting.png?inline'
import labour from './posters/labour.png?inline'

/** PNG files in 16 greys, with two pixels per byte. `palette` replaces the greys by shades of the poster's colour. */
const drawings = { contract, debt, adviser, labour, family, greeting }
export type Drawing = keyof typeof drawings

/** Bytes per line: one for the filter type, and 300 for 600 pixels. */
const lineLength = 301
/** Position and size of the QR code, in pixels. */
const codeArea = { left: 165, top: 515, size: 270 }

const transform = async (bytes: Uint8Array<ArrayBuffer>, transformer: CompressionStream | DecompressionStream) =>
  new Uint8Array(await new Response(new Blob([bytes]).stream().pipeThrough(transformer)).arrayBuffer())

/** Returns the contents of a PNG file's chunks, by type. */
function chunksOf(png: Uint8Array<ArrayBuffer>) {
  const chunks = new Map<string, Uint8Array<ArrayBuffer>>()
  const view = new DataView(png.buffer, png.byteOffset)
  for (let offset = 8; offset < png.length; offset += view.getUint32(offset) + 12)
    chunks.set(String.fromCharCode(...png.subarray(offset + 4, offset + 8)), png.slice(offset + 8, offset + 8 + view.getUint32(offset)))
  return chunks
}

function chunk(name: string, content: Uint8Array<ArrayBuffer>) {
  const bytes = new Uint8Array(content.length + 12)
  const view = new DataView(bytes.buffer)
  view.setUint32(0, content.length)
  bytes.set(new TextEncoder().encode(name), 4)
  bytes.set(content, 8)
  view.setUint32(content.length + 8, checksum(bytes.subarray(4, content.length + 8)))
  return bytes
}

/** Returns 16 shades from dark to white. The fifth is the colour itself. */
function palette(colour: string) {
  const channels = [1, 3, 5].map((offset) => Number.parseInt(colour.slice(offset, offset + 2), 16))
  return Uint8Array.from({ length: 16 * 3 }, (_, index) => {
    const level = Math.floor(index / 3)
    const channel = channels[index % 3]!
    return level <= 4 ? channel * (0.3 + 0.7 * (level / 4)) : channel + (255 - channel) * ((level - 4) / 11)
  })
}

/** Draws a QR code. With `isDotted`, it has dots instead of squares, like the codes of mini programs. */
function drawCode(pixels: Uint8Array, address: string, isDotted: boolean) {
  const { size, data } = QRCode.create(address, { errorCorrectionLevel: 'M' }).modules
  const unit = Math.floor(codeArea.size / size)
  const margin = Math.floor((codeArea.size - unit * size) / 2)
  const isCorner = ({ column, row }: { column: number; row: number }) =>
    row < 7 ? column < 7 || column >= size - 7 : row >= size - 7 && column < 7
  for (const [index, isDark] of data.entries()) {
    if (!isDark) continue
    const [column, row] = [index % size, Math.floor(index / size)]
    for (let y = 0; y < unit; y++)
      for (let x = 0; x < unit; x++) {
        const isOutside = Math.hypot(x + 0.5 - unit / 2, y + 0.5 - unit / 2) > unit / 2
        if (isDotted && isOutside && !isCorner({ column, row })) continue
        const [left, top] = [codeArea.left + margin + column * unit + x, codeArea.top + margin + row * unit + y]
        pixels[top * lineLength + 1 + (left >> 1)]! &= left & 1 ? 0xf0 : 0x0f
      }
  }
}

/** Returns a poster with a QR code for `address`, as a PNG file. `colour` is written like "#0151ca". */
export async function drawPoster(drawing: Drawing, colour: string, address: string, { isDotted = false } = {}): Promise<Blob> {
  const chunks = chunksOf(bytesOfDataUrl(drawings[drawing]))
  const pixels = await transform(chunks.get('IDAT')!, new DecompressionStream('deflate'))
  drawCode(pixels, address, isDotted)
  const header = chunks.get('IHDR')!
  header[9] = 3 // the pixels are indexes of the palette
  const pixelData = await transform(pixels, new CompressionStream('deflate'))
  const body = [chunk('IHDR', header), chunk('PLTE', palette(colour)), chunk('IDAT', pixelData), chunk('IEND', new Uint8Array())]
  return new Blob([new Uint8Array([137, 80, 78, 71, 13, 10, 26, 10]), ...body], { type: 'image/png' })
}
