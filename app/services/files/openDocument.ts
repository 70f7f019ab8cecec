import { reader } from '../../platform/reader'
import { nameWithExtension } from './fileNames'

/** The open documents by path, because the reader's menu can share and download them. Several may be open on top of each other. */
export const openedDocuments = new Map<string, { url: string; name: string }>()

export async function openDocument(path: string, name: string, url: string) {
  const document = { url, name: nameWithExtension(name, path) }
  openedDocuments.set(path, document)
  await reader.open(path, document.name)
}
