import { loginSignal, whileLoggedIn } from '../../core/account/loginSignal'
import { showLoadingDuring } from '../../core/pages/showLoadingDuring'
import { showTextToast } from '../../core/pages/toast'
import { downloads } from '../../platform/downloads'
import { files } from '../../platform/files'
import { gallery } from '../../platform/gallery'
import { http } from '../../platform/http'
import { util } from '../../platform/util'
import { replaceRetiredHost } from '../../services/files/fileHosts'
import { extensionOf } from '../../services/files/fileNames'
import { askPermission } from '../permissions/askPermission'

/** Practically unlimited, because a large image takes long on a slow connection. */
const imageTimeoutMs = 15_000_000

const isOnWeb = (address: string) => /^https?:/.test(address)

async function storeVideo(address: string) {
  if (!isOnWeb(address)) return gallery.saveFile(address)
  const path = `${await files.tempDir()}/video_${util.microTime()}.${extensionOf(address) || 'mp4'}`
  return (await downloads.toFile(address, path, { signal: loginSignal() })) === 'done' ? gallery.saveFile(path) : { isSuccess: false }
}

async function storeImage(address: string, previousSave?: Promise<unknown>) {
  if (!isOnWeb(address)) return gallery.saveFile(address)
  const bytes = await whileLoggedIn(http.getBytes(address, imageTimeoutMs))
  await previousSave
  return gallery.saveImage(bytes)
}

interface SaveOptions {
  /** Whether to show the loading indicator, and a toast on success. Failures are always shown. */
  showLoading?: boolean
  showToast?: boolean
}

async function save(url: string, store: (address: string) => Promise<{ isSuccess: boolean }>, { showLoading, showToast }: SaveOptions) {
  if (!(await SavePhoto.requestPermission())) return false
  const saving = store(replaceRetiredHost(url)).catch(() => ({ isSuccess: false }))
  const { isSuccess } = await (showLoading ? showLoadingDuring(saving, '保存中') : saving)
  if (!isSuccess || showToast) showTextToast(isSuccess ? '保存相册成功' : '保存失败')
  return isSuccess
}

/** Saves images and videos, from the web or from the phone, in the phone's gallery. Resolves to whether that succeeded. */
export const SavePhoto = {
  requestPermission: () => askPermission('storage', { explains: false }),

  saveVideo: (url: string, { showToast = true } = {}) => save(url, storeVideo, { showLoading: true, showToast }),

  /**
   * Without `showLoading`, saving an image from the web shows a toast only if it fails. To save several images in order, pass the
   * promise of the previous save as `after`.
   */
  saveNetworkImg: (url: string, { showLoading = true, after }: { showLoading?: boolean; after?: Promise<unknown> } = {}) =>
    save(url, (address) => storeImage(address, after), { showLoading, showToast: showLoading || !isOnWeb(url) }),
}
