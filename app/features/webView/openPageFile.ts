import { watchPlace } from '../../core/navigator'
import { showTextToast } from '../../core/toast'
import { files } from '../../platform/files'
import { AndroidX5WebView } from '../../services/AndroidX5WebView'
import { download } from '../../services/files/download'
import { datedName, endingOf, isDocument } from '../../services/files/fileNames'
import { isStorageGranted } from '../../services/files/storagePermission'

/** What is on its way. A second tap on it opens nothing more. */
const underWay = new Set<string>()

/** Shows a file that a page names: documents in the reader, all others in what the phone has for them. */
export async function openPageFile(url: string, fileName: string) {
  if (underWay.has(url)) return
  underWay.add(url)
  await fetchAndOpen(url, fileName).finally(() => underWay.delete(url))
}

async function fetchAndOpen(url: string, fileName: string) {
  const isHere = watchPlace()
  if (!(await isStorageGranted())) return showTextToast('请打开存储权限')
  const ending = endingOf(url) || 'doc'
  const name = `${datedName(fileName)}.${ending}`
  const path = `${await files.tempDir()}/${name}`
  if (!(await download(url, path)) || !isHere()) return
  if (isDocument(ending)) await AndroidX5WebView.androidOpenFile(path, name, url)
  else await files.openWithSystem(path)
}
