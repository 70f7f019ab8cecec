import { showLoadingDuring } from '../../../core/pages/showLoadingDuring'
import { showTextToast } from '../../../core/pages/toast'
import { chat, type Message } from '../../../platform/chat'
import { text } from '../../../records/mapping'
import { showSureDialogNew } from '../../../ui/dialogs/showSureDialogNew'
import type { AppChatController } from '../shared/AppChatController'

/** Converts a voice message to text and shows it. */
export async function voiceRecognition(controller: AppChatController<any>, { msgID }: Message) {
  const { data } = await showLoadingDuring(chat.getMessageOnlineUrl(msgID))
  const url = data?.soundElem?.url
  if (!url) return showTextToast('文件获取失败，请重试！')
  const { succeeded, dataString } = await controller.readByPost(text, '/appapi/chatGroup/voiceRecognition', { params: { url } })
  if (!succeeded || !controller.isOnTop) return
  if (dataString) await showSureDialogNew(dataString, { title: '翻译文本' })
  else showTextToast('没有识别到文字')
}
