import { CommonRequest } from '../../../core/CommonRequest'
import { watchPlace } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'
import { waitFor } from '../../../core/pages/waitFor'
import { chat, type Message } from '../../../platform/chat'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'
import { endingOf } from '../../../services/files/fileNames'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { isBigFile } from './isBigFile'

const pictures = ['jpg', 'jpeg', 'png', 'gif']

/** Where the file lies now: the chat service knows; for a group's file the back end does, too. Empty when neither does. */
async function findAddress({ msgID, groupID, seq, fileElem }: Message): Promise<string> {
  const { data } = await chat.getMessageOnlineUrl(msgID)
  const found = data?.fileElem
  return found?.url && found.UUID === fileElem?.UUID ? found.url : CommonRequest.getGroupFileMsgUrl(groupID ?? '', seq)
}

/** Shows the file of a message, or keeps it in the phone's download folder. */
export async function openFile(message: Message, { download = false } = {}): Promise<void> {
  const { msgID, fileElem } = message
  if (!msgID) return
  const isHere = watchPlace()
  const url = await waitFor(findAddress(message), '')
  const isLeft = !isHere() // or the file is open already, after a second tap
  if (isLeft && !download) return
  if (!url) return showTextToast('文件获取失败，请重试！')
  const isBig = isBigFile(message)
  if (!download && !isBig && pictures.includes(endingOf(url))) return ImageVideoPreview.openPreview([url])
  const options = { fileName: fileElem?.fileName ?? '', isBigFile: isBig, msgID }
  await DownOpenShareTools.downloadOpenShareFile(url, { ...options, operationType: download ? 'down' : 'open' })
}
