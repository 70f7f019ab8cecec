import { createTopRouteCheck } from '../../core/pages/navigator'
import { showTextToast } from '../../core/pages/toast'
import { files } from '../../platform/files'
import { AndroidX5WebView } from '../../services/AndroidX5WebView'
import { download } from '../../services/files/download'
import { extensionOf, isDocument, nameWithExtension, timestampedFileName } from '../../services/files/fileNames'
import { requestStoragePermission } from '../../services/files/storagePermission'

/**
 * Downloads in progress, by URL. Each function returns whether the user is still on the same page. If so, another tap on the
 * file is ignored.
 */
const runningDownloads = new Map<string, () => boolean>()

/** Opens a file for a web page: documents in the reader, other files in an app of the phone. */
export async function openFileForWebPage(url: string, fileName: string) {
  if (runningDownloads.get(url)?.()) return
  const isOnTop = createTopRouteCheck()
  runningDownloads.set(url, isOnTop)
  await fetchAndOpen(url, fileName, isOnTop).finally(() => runningDownloads.get(url) === isOnTop && runningDownloads.delete(url))
}

async function fetchAndOpen(url: string, fileName: string, isOnTop: () => boolean) {
  if (!(await requestStoragePermission())) return showTextToast('请打开存储权限')
  const extension = extensionOf(url) || 'doc'
  const path = `${await files.tempDir()}/${timestampedFileName(fileName)}.${extension}`
  if (!(await download(url, path)) || !isOnTop()) return
  if (isDocument(extension)) await AndroidX5WebView.androidOpenFile(path, fileName, url)
  else await files.openWithSystem(path, nameWithExtension(fileName, path))
}
