import { showTextToast } from '../../core/toast'
import { files } from '../../platform/files'
import { AndroidX5WebView } from '../../services/AndroidX5WebView'
import { download } from '../../services/files/download'
import { datedName, endingOf, isDocument } from '../../services/files/fileNames'
import { isStorageGranted } from '../../services/files/storagePermission'

/** Shows a file that a page names: documents in the reader, all others in what the phone has for them. */
export async function openPageFile(url: string, fileName?: string | null) {
  if (!(await isStorageGranted())) return showTextToast('请打开存储权限')
  const ending = endingOf(url) || 'doc'
  const name = `${datedName(fileName)}.${ending}`
  const path = `${await files.tempDir()}/${name}`
  if (!(await download(url, path))) return
  if (isDocument(ending)) await AndroidX5WebView.androidOpenFile(path, name, url)
  else await files.openWithSystem(path)
}
