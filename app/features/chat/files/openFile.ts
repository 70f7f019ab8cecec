import { fetchFile, firstExisting } from '../../../chat-kit/models/downloads'
import { watchPlace } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { waitFor } from '../../../core/pages/waitFor'
import { CommonRequest } from '../../../core/requests/CommonRequest'
import { chat, ElemType, ImageType, type Message } from '../../../platform/chat'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { endingOf } from '../../../services/files/fileNames'
import { openFile as openFromPhone } from '../../../services/files/openFile'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { isBigFile } from './isBigFile'

const pictures = ['jpg', 'jpeg', 'png', 'gif']
/** The app can't show these: they go to the phone's download folder, once, as big files do. */
const notShown = ['zip', 'rar', 'apk', 'mov']

/** Where the file lies now: the chat service knows; for a group's file the back end does, too. Empty when neither does. */
async function findAddress({ msgID, groupID, seq, fileElem }: Message): Promise<string> {
  const { data } = await chat.getMessageOnlineUrl(msgID)
  const found = data?.fileElem
  return found?.url && found.UUID === fileElem?.UUID ? found.url : CommonRequest.getGroupFileMsgUrl(groupID ?? '', seq)
}

/** Where a file lies on this phone. It comes once, and never to the one who has sent it from here. Empty when it does not come. */
const copyOf = async ({ msgID, fileElem }: Message) =>
  (await firstExisting(fileElem?.localUrl, fileElem?.path)) ||
  fetchFile({ msgID, elemType: ElemType.file, imageType: ImageType.original, isSnapshot: false })

/** Shows the file of a message, or keeps it in the phone's download folder. */
export async function openFile(message: Message, { download = false } = {}): Promise<void> {
  const { msgID, fileElem } = message
  if (!msgID) return
  const isHere = watchPlace()
  const { fileName: name = '', url: source = '' } = fileElem ?? {}
  const isKept = isBigFile(message) || notShown.includes(endingOf(name))
  const path = !download && !isKept && (await waitFor(copyOf(message), ''))
  if (path) return isHere() ? openFromPhone({ path, name, url: source }) : undefined
  const url = await waitFor(findAddress(message), '')
  const isLeft = !isHere() // or the file is open already, after a second tap
  if (isLeft && !download) return
  if (!url) return showTextToast('文件获取失败，请重试！')
  if (!download && !isKept && pictures.includes(endingOf(url))) return ImageVideoPreview.openPreview([url])
  const options = { fileName: name, isBigFile: isKept, msgID }
  await DownOpenShareTools.downloadOpenShareFile(url, { ...options, operationType: download ? 'down' : 'open' })
}
