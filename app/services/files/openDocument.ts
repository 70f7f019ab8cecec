import { reader } from '../../platform/reader'
import { nameWithExtension } from './fileNames'

/** All documents opened so far, by path. The reader's menu shares and downloads them by their URL and name. */
export const openedDocuments = new Map<string, { url: string; name: string }>()

export async function openDocument(path: string, name: string, url: string) {
  const openedDocument = { url, name: nameWithExtension(name, path) }
  openedDocuments.set(path, openedDocument)
  await reader.open(path, openedDocument.name)
}
