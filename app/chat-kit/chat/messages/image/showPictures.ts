import { ImageType, type Message } from '../../../../platform/chat'
import { ImageVideoPreview } from '../../../../ui/media/ImageVideoPreview'

/** Shows the pictures among these messages, beginning with the one that was tapped. */
export function showPictures(messages: Message[], msgID: string) {
  const pictures = messages.flatMap(({ msgID, imageElem }) => {
    const original = imageElem?.imageList.find(({ type }) => type === ImageType.original)
    const url = original?.url || imageElem?.path
    return url ? { msgID, url, copy: original?.localUrl } : []
  })
  ImageVideoPreview.openPreview(
    pictures,
    pictures.findIndex((picture) => picture.msgID === msgID),
  )
}
