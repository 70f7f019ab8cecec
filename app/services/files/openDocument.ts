import { reader } from '../../platform/reader'
import { fullName } from './fileNames'

/** What the reader's menu shares and downloads, by the path of the document: one can lie over another. */
export const openedDocuments = new Map<string, { url: string; name: string }>()

export async function openDocument(path: string, name: string, url: string) {
  const document = { url, name: fullName(name, path) }
  openedDocuments.set(path, document)
  await reader.open(path, document.name)
}
