import { createTopRouteCheck } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { AndroidX5WebView } from '../../services/AndroidX5WebView'
import { download } from '../../services/files/download'
import { datedName, extensionOf, isDocument, nameWithExtension } from '../../services/files/fileNames'
import { requestStoragePermission } from '../../services/files/storagePermission'

/** Downloads in progress by URL, with whether the user is still on the page. Further taps on the same file are ignored then. */
const underWay = new Map<string, () => boolean>()

/** Opens a file for a web page: documents in the reader, other files in an app of the phone. */
export async function openPageFile(url: string, fileName: string) {
  if (underWay.get(url)?.()) return
  const isHere = createTopRouteCheck()
  underWay.set(url, isHere)
  await fetchAndOpen(url, fileName, isHere).finally(() => underWay.get(url) === isHere && underWay.delete(url))
}

async function fetchAndOpen(url: string, fileName: string, isHere: () => boolean) {
  if (!(await requestStoragePermission())) return showTextToast('请打开存储权限')
  const ending = extensionOf(url) || 'doc'
  const path = `${await files.tempDir()}/${datedName(fileName)}.${ending}`
  if (!(await download(url, path)) || !isHere()) return
  if (isDocument(ending)) await AndroidX5WebView.androidOpenFile(path, fileName, url)
  else await files.openWithSystem(path, nameWithExtension(fileName, path))
}
