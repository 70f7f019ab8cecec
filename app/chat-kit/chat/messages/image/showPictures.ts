import { ImageType, type Message, MessageStatus } from '../../../../platform/chat'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'
import { chatGlobalModel } from '../../../models/KitChatGlobalModel'
import type { KitChatSeparateViewModel } from '../../../models/KitChatSeparateViewModel'

/** Shows the pictures among these messages, beginning with the one that was tapped. */
export function showPictures(messages: Message[], tappedID: string) {
  const pictures = messages.flatMap(({ msgID, imageElem }) => {
    const original = imageElem?.imageList.find(({ type }) => type === ImageType.original)
    const url = original?.url || imageElem?.path
    return url ? { msgID, url, copy: original?.localUrl } : []
  })
  ImageVideoPreview.openPreview(
    pictures,
    pictures.findIndex((picture) => picture.msgID === tappedID),
  )
}

/** Opens a preview of the pictures in a chat. A quoted picture that is not in the loaded history is shown alone. */
export function showChatPictures({ history }: KitChatSeparateViewModel, msgID: string) {
  const msgIDs = history.ids.includes(msgID) ? history.ids : [msgID]
  const messages = msgIDs.flatMap((id) => chatGlobalModel.messages.get(id) ?? [])
  showPictures(
    messages.filter((message) => message.status === MessageStatus.sent || message.msgID === msgID),
    msgID,
  )
}
