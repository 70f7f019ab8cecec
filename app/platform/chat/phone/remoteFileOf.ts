import { conversationIDOf, coverIDOf, type Message } from '../protocol/message'
import { ElemType, type ImageType } from '../protocol/values'

export interface RemoteFile {
  uuid: string
  url: string
  name: string
  conversationID: string
}

export function remoteFileOf(message: Message, elemType: ElemType, imageType: ImageType, isSnapshot: boolean): RemoteFile | null {
  const { imageElem, soundElem, videoElem, fileElem } = message
  const conversationID = conversationIDOf(message)
  const picture = imageElem?.imageList.find(({ type }) => type === imageType)
  if (elemType === ElemType.image && picture) return { uuid: picture.uuid, url: picture.url, name: 'image.jpg', conversationID }
  if (elemType === ElemType.sound && soundElem) return { uuid: soundElem.UUID, url: soundElem.url, name: 'sound.m4a', conversationID }
  if (elemType === ElemType.file && fileElem) return { uuid: fileElem.UUID, url: fileElem.url, name: fileElem.fileName, conversationID }
  if (elemType !== ElemType.video || !videoElem) return null
  if (isSnapshot) return { uuid: coverIDOf(videoElem.UUID), url: videoElem.snapshotUrl, name: 'snapshot.jpg', conversationID }
  return { uuid: videoElem.UUID, url: videoElem.videoUrl, name: 'video.mp4', conversationID }
}
