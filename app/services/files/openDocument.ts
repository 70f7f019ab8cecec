import { reader } from '../../platform/reader'

/** The document in the reader, whose menu shares and downloads it. */
export let openedDocument = { url: '', name: '' }

export async function openDocument(path: string, name: string, url: string) {
  openedDocument = { url, name }
  await reader.open(path)
}
