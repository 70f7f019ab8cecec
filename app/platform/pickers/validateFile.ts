/** How video and audio files start, one character per byte. MP4 files start with a length and the name of a box. */
const signatures = ['ID3', 'RIFF', 'OggS', 'fLaC', '#!AMR', 'FLV', 'G@', '0&²u', '\x1aEß£', '\0\0\x01º']
const boxNames = ['ftyp', 'moov', 'mdat', 'wide', 'free', 'skip']
/** MP3 and AAC files can start directly with an audio frame. */
const isAudioFrame = (start: string) => /^ÿ[à-ÿ]/.test(start)

const brokenText = '文件为空或已损坏'
/** Many cameras take HEIC photos, but most browsers can't show them. */
const heicText = 'HEIC 照片无法显示，请截屏后选择截图，或把相机的照片格式改为 JPG 后重拍'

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

/**
 * Returns why a file can't be used, if so. Checks only the start of videos and audio files, because other phones may play those
 * that this one can't.
 */
export async function validateFile(file: File): Promise<string | undefined> {
  const bytes = await file
    .slice(0, 8)
    .arrayBuffer()
    .catch(() => null) // the file is in cloud storage, and the phone is offline
  if (file.size === 0 || !bytes) return brokenText
  const start = String.fromCharCode(...new Uint8Array(bytes))
  const isBoxed = boxNames.includes(start.slice(4))
  if (/^(audio|video)\//.test(file.type))
    return isBoxed || isAudioFrame(start) || signatures.some((signature) => start.startsWith(signature)) ? undefined : brokenText
  if (!file.type.startsWith('image/') || (await isPicture(file))) return undefined
  return isBoxed ? heicText : brokenText
}
