import { files } from '../files'
import { util } from '../util'
import { readVideoSeconds } from './videos'

export interface Picked {
  path: string
  name: string
  /** In bytes. */
  size: number
  mime: string
  kind: 'image' | 'video' | 'file'
  /** The duration of a video. */
  seconds?: number
}

const kindOf = (mime: string) => (/^(image|video)\//.exec(mime)?.[1] ?? 'file') as Picked['kind']

/** Copies a file to a new folder in the temporary folder, so that it keeps its name. */
export async function copyToTempFolder(file: Blob, name: string): Promise<Picked> {
  const path = `${await files.tempDir()}/${util.uuidV4()}/${name.replace(/[\\/]/g, '_')}`
  await files.write(path, file)
  const kind = kindOf(file.type)
  const picked: Picked = { path, name, size: file.size, mime: file.type, kind }
  return kind === 'video' ? { ...picked, seconds: await readVideoSeconds(path) } : picked
}
