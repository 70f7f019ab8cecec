/** How films and sounds begin, by letter for byte: a sign of their own, or the name of a first box behind its length. */
const signs = ['ID3', 'RIFF', 'OggS', 'fLaC', '#!AMR', 'FLV', 'G@', '0&²u', '\x1aEß£', '\0\0\x01º']
const boxes = ['ftyp', 'moov', 'mdat', 'wide', 'free', 'skip']
/** What has neither begins with its first frame. */
const isFrame = (start: string) => /^ÿ[à-ÿ]/.test(start)

const broken = '文件为空或已损坏'
/** As many cameras take them, and no browser shows them. */
const hidden = 'HEIC 照片无法显示，请截屏后选择截图，或把相机的照片格式改为 JPG 后重拍'

async function isPicture(file: File): Promise<boolean> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  try {
    return await new Promise((resolve) => {
      picture.onload = () => resolve(true)
      picture.onerror = () => resolve(false)
    })
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}

/** Why a file is no use, that is to hold a picture, a film or a sound. A film that this phone can't show may still be one. */
export async function faultIn(file: File): Promise<string | undefined> {
  const bytes = await file
    .slice(0, 8)
    .arrayBuffer()
    .catch(() => null) // it lies in the phone's cloud, and there is no line
  if (file.size === 0 || !bytes) return broken
  const start = String.fromCharCode(...new Uint8Array(bytes))
  const isBoxed = boxes.includes(start.slice(4))
  if (/^(audio|video)\//.test(file.type))
    return isBoxed || isFrame(start) || signs.some((sign) => start.startsWith(sign)) ? undefined : broken
  if (!file.type.startsWith('image/') || (await isPicture(file))) return undefined
  return isBoxed ? hidden : broken
}
