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
    for (const one of Array.isArray(value) ? value : [value]) {
      if (isFile(one)) form.append(name, new Blob([await files.read(one.path)], { type: 'image/png' }), one.fileName)
      else form.append(name, one == null ? '' : String(one))
    }
  }
  return form
}
