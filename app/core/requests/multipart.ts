import { files } from '../../platform/files'

/** A file on the phone that goes along under a name of its own. */
interface SentPart {
  path: string
  fileName: string
}

const isFile = (value: unknown): value is SentPart => typeof value === 'object' && value !== null && 'path' in value

/** A form of texts and files. Of a list each goes as a part of its own; what has no value goes as an empty text. */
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
