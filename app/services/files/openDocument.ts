import { reader } from '../../platform/reader'
import { fullName } from './fileNames'

/** The document in the reader, whose menu shares and downloads it. */
export let openedDocument = { url: '', name: '' }

export async function openDocument(path: string, name: string, url: string) {
  openedDocument = { url, name: fullName(name, path) }
  await reader.open(path, openedDocument.name)
}
