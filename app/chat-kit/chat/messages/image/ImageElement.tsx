import { ImageType, type Message } from '../../../../platform/chat'
import { useChat } from '../../ChatContext'
import { UploadProgress } from '../../sendingFiles/UploadProgress'
import lit from '../lit.module.css'
import { useMediaCopies } from '../useMediaCopies'
import { fitPictureSize } from './fitPictureSize'
import styles from './ImageElement.module.css'
import { Picture } from './Picture'
import { showChatPictures } from './showPictures'

const limits = { maxHeight: 256 }

/** A picture. The user's own pictures are shown from the local file, even after the upload. */
export function ImageElement({ message }: { message: Message }) {
  const { model, host } = useChat()
  const { msgID, isSelf, imageElem } = message
  const { path = '', imageList = [] } = imageElem ?? {}
  useMediaCopies(message)

  const original = imageList.find(({ type }) => type === ImageType.original)
  const small = imageList.find(({ type }) => type === ImageType.small)
  return (
    <button
      type="button"
      className={`${styles.image} ${lit.lit}`}
      style={fitPictureSize(original ?? small ?? { width: 0, height: 0 }, limits)}
      aria-label="图片"
      onClick={() => (host.onTapImage ? host.onTapImage(msgID) : showChatPictures(model, msgID))}
    >
      <Picture sources={[isSelf && path, small?.localUrl, original?.localUrl, small?.url, original?.url]} alt="" />
      <UploadProgress message={message} />
    </button>
  )
}
