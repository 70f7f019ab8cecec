import { fetchFile, firstExisting } from '../../../chat-kit/models/downloads'
import { createTopRouteCheck } from '../../../core/pages/navigator'
import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showTextToast } from '../../../core/pages/toast'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { chat, ElemType, ImageType, type Message } from '../../../platform/chat'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { extensionOf } from '../../../services/files/fileNames'
import { openFile } from '../../../services/files/openFile'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { isBigFile } from './isBigFile'

const pictureExtensions = ['jpg', 'jpeg', 'png', 'gif']
/** The app can't show these files. Like big files, they are saved in the phone's download folder, and only once. */
const unviewableExtensions = ['zip', 'rar', 'apk', 'mov']

/**
 * Requests the file's current URL from the chat service, else from the back end, which knows only files of groups. Resolves to ''
 * if there is none.
 */
async function findUrl({ msgID, groupID, seq, fileElem }: Message): Promise<string> {
  const { data } = await chat.getMessageOnlineUrl(msgID)
  const onlineFile = data?.fileElem
  return onlineFile?.url && onlineFile.UUID === fileElem?.UUID ? onlineFile.url : CommonRequest.getGroupFileMsgUrl(groupID ?? '', seq)
}

/** Resolves to the file's path on this phone, or to ''. Downloads the file only if there is no copy yet. */
const ensureLocalCopy = async ({ msgID, fileElem }: Message) =>
  (await firstExisting(fileElem?.localUrl, fileElem?.path)) ||
  fetchFile({ msgID, elemType: ElemType.file, imageType: ImageType.original, isSnapshot: false })

/** Shows the file of a message, or saves it in the phone's download folder. */
export async function openMessageFile(message: Message, { download = false } = {}): Promise<void> {
  const { msgID, fileElem } = message
  if (!msgID) return
  const isOnTop = createTopRouteCheck()
  const { fileName: name = '', url: source = '' } = fileElem ?? {}
  const isDownloadOnly = isBigFile(message) || unviewableExtensions.includes(extensionOf(name))
  const path = !download && !isDownloadOnly && (await showLoadingDuring(ensureLocalCopy(message), ''))
  if (path) return isOnTop() ? openFile({ path, name, url: source }) : undefined
  const url = await showLoadingDuring(findUrl(message), '')
  const hasLeftPage = !isOnTop() // also true if a second tap has already opened the file
  if (hasLeftPage && !download) return
  if (!url) return showTextToast('文件获取失败，请重试！')
  if (!download && !isDownloadOnly && pictureExtensions.includes(extensionOf(url))) return ImageVideoPreview.openPreview([url])
  const options = { fileName: name, isBigFile: isDownloadOnly, msgID }
  await DownOpenShareTools.downloadOpenShareFile(url, { ...options, operationType: download ? 'down' : 'open' })
}
