import { ObservableMap } from 'mobx'
import { loginSignal, whileLoggedIn } from '../../core/account/loginSignal'
import { navigator } from '../../core/pages/navigator'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showTextToast, toasts } from '../../core/pages/toast'
import { appHeaders } from '../../core/requests/appHeaders'
import { CommonRequest } from '../../core/requests/CommonRequest'
import { domains } from '../../core/requests/domains'
import { type BackgroundDownload, downloads, statusCancelled, statusComplete, statusFailed } from '../../platform/downloads'
import { files } from '../../platform/files'
import { WechatTools } from '../WechatTools'
import { BigFiles } from './BigFiles'
import { isPrivateFile, replaceRetiredHost } from './fileHosts'
import { extensionOf, nameWithExtension, safeName, timestampedFileName } from './fileNames'
import { loadFileScreens } from './loadFileScreens'
import { openFile } from './openFile'
import { showFileBar } from './showFileBar'

/** Store the file in the phone's download folder, open it in the app, or share it with WeChat. */
export type OperationType = 'down' | 'open' | 'share'

interface DownloadOptions {
  fileName?: string | null
  /** Keeps the file's own name, and downloads it only once. */
  isBigFile?: boolean
  /** The chat message that a big file came with. */
  msgID?: string
  /** Sends the login along, because the back end itself serves the file. */
  needHeader?: boolean
  operationType?: OperationType
}

const downloadFolder = '/sdcard/download'
const archiveEndings = ['zip', 'rar', 'apk']

/** Running downloads of big files by path, with their chat message and progress. */
export const bigFileDownloads = new ObservableMap<string, { msgID?: string; percent: number }>()

/** Running downloads. A second tap on the same file is ignored or, for a big file, shows a toast. */
const runningDownloads = new Set<string>()

export const DownOpenShareTools = {
  async downloadOpenShareFile(url: string, options: DownloadOptions = {}): Promise<void> {
    const key = `${options.operationType} ${url}`
    if (runningDownloads.has(key) && !options.isBigFile) return
    runningDownloads.add(key)
    loginSignal().addEventListener('abort', () => runningDownloads.delete(key))
    await downloadAndPresent(url, options).catch(() => showTextToast('下载失败'))
    runningDownloads.delete(key)
  },
}

async function downloadAndPresent(url: string, options: DownloadOptions) {
  if (url.startsWith('/sdcard/')) return showFileBar({ title: '已经下载', path: url })
  const [signal, initialPage] = [loginSignal(), navigator.topPage]
  const address = url && (await resolveAddress(url))
  if (!address) return showTextToast('文件链接有误！')
  navigator.snackbar = null
  if (!(await (await loadFileScreens()).askForStorage())) return
  const file = await (options.isBigFile ? fetchBigFile : fetchFile)(address, options, signal)
  if (file) await presentFile(file, { ...options, hasLeftPage: navigator.topPage !== initialPage })
}

async function resolveAddress(url: string): Promise<string> {
  const address = replaceRetiredHost(url)
  return isPrivateFile(address) ? showLoadingDuring(CommonRequest.getChatPrivateDownloadUrl(address)) : address
}

async function fetchFile(url: string, { fileName, needHeader, operationType = 'down' }: DownloadOptions, signal: AbortSignal) {
  const ending = extensionOf(url) || 'zip'
  const isPermanent = operationType !== 'open' || archiveEndings.includes(ending)
  const name = `${timestampedFileName(fileName)}.${ending === 'mov' ? 'MOV' : ending}`
  const dir = isPermanent ? downloadFolder : await files.tempDir()
  const headers = needHeader && domains.isCompanyUrl(url) ? appHeaders() : undefined

  const isDownloaded = await showLoadingDuring(transfer({ url, dir, name, headers, toPublic: isPermanent, signal }), '')
  return isDownloaded && { path: `${dir}/${name}`, name: nameWithExtension(fileName, name), url }
}

async function fetchBigFile(url: string, { fileName, msgID, operationType = 'down' }: DownloadOptions, signal: AbortSignal) {
  const originalName = fileName ? safeName(fileName) : `${timestampedFileName(fileName)}.${extensionOf(url) || 'zip'}`
  const path = await BigFiles.reservePath(url, downloadFolder, originalName)
  const name = path.split('/').at(-1)!
  if (bigFileDownloads.has(path)) return showTextToast('下载中')
  if (await files.exists(path)) {
    if (extensionOf(path) === 'mp4') return files.openWithSystem(path)
    return showFileBar({ title: '已经下载', path, onOpen: () => void openFile({ path, name, url }) })
  }

  showTextToast('下载中')
  bigFileDownloads.set(path, { msgID, percent: 0 })
  const toPublic = operationType !== 'open' || archiveEndings.includes(extensionOf(url))
  const onProgress = (percent: number) => bigFileDownloads.set(path, { msgID, percent })
  const download = transfer({ url, dir: downloadFolder, name, toPublic, signal }, onProgress).finally(() => {
    bigFileDownloads.delete(path)
    toasts.remove('下载中')
  })
  const isDownloaded = await whileLoggedIn(download)
  if (isDownloaded) return { path, name, url }
  BigFiles.forget(path)
}

/** Resolves to whether the download succeeded. */
async function transfer(task: BackgroundDownload, onProgress?: (percent: number) => void): Promise<boolean> {
  const id = await downloads.enqueue(task)
  const { promise, resolve } = Promise.withResolvers<number>()
  const stopListening = downloads.onUpdate((update) => {
    if (update.id !== id) return
    if ([statusComplete, statusFailed, statusCancelled].includes(update.status)) resolve(update.status)
    else onProgress?.(update.percent)
  })
  const status = await promise
  stopListening()
  if (status !== statusComplete && !task.signal?.aborted) showTextToast(status === statusCancelled ? '下载已取消' : '下载失败')
  return status === statusComplete
}

interface DownloadedFile {
  path: string
  name: string
  url: string
}

/** Shares, opens or announces a file. If the user has left the page, only announces files that stay on the phone. */
async function presentFile(file: DownloadedFile, { operationType, hasLeftPage }: DownloadOptions & { hasLeftPage: boolean }) {
  const isPermanent = file.path.startsWith(downloadFolder)
  if (hasLeftPage && !isPermanent) return
  if (!hasLeftPage && operationType === 'share') return WechatTools.wechatShareFile(file.path, { title: file.name })
  if (!hasLeftPage && operationType === 'open' && !isPermanent && extensionOf(file.path) !== 'mov') return openFile(file)
  showFileBar({ title: '下载成功', path: file.path, onOpen: () => void openFile(file) })
}
