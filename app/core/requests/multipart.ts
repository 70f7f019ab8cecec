import { files } from '../../platform/files'

/** A file on the phone, and the name it is sent under. */
interface SentPart {
  path: string
  fileName: string
}

const isFile = (value: unknown): value is SentPart => typeof value === 'object' && value !== null && 'path' in value

/** Builds a form of texts and files. Each item of an array becomes a part of its own. Null becomes an empty text. */
export async function multipart(values: Record<string, unknown>): Promise<FormData> {
  const form = new FormData()
  for (const [name, value] of Object.entries(values)) {
    for (const item of Array.isArray(value) ? value : [value]) {
      if (isFile(item)) form.append(name, new Blob([await files.read(item.path)], { type: 'image/png' }), item.fileName)
      else form.append(name, item == null ? '' : String(item))
    }
  }
  return form
}
