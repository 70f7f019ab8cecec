/** How films and sounds begin, by letter for byte: a sign of their own, or the name of a first box behind its length. */
const signs = ['ID3', 'RIFF', 'OggS', 'fLaC', '#!AMR', 'FLV', 'G@', '0&²u', '\x1aEß£', '\0\0\x01º']
const boxes = ['ftyp', 'moov', 'mdat', 'wide', 'free', 'skip']
/** What has neither begins with its first frame. */
const isFrame = (start: string) => /^ÿ[à-ÿ]/.test(start)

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

/** Whether there is a picture, a film or a sound in a file that is called so. One that this phone can't show counts too. */
export async function holdsItsKind(file: File): Promise<boolean> {
  if (file.size === 0) return false
  const start = String.fromCharCode(...new Uint8Array(await file.slice(0, 8).arrayBuffer()))
  const isBoxed = boxes.includes(start.slice(4))
  if (/^(audio|video)\//.test(file.type)) return isBoxed || isFrame(start) || signs.some((sign) => start.startsWith(sign))
  return !file.type.startsWith('image/') || isBoxed || isPicture(file)
}
