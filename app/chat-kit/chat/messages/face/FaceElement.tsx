import type { Message } from '../../../../platform/chat'
import { trustedPictureUrl } from '../../../../services/files/fileHosts'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { Emoji } from '../../../emoji/Emoji'
import { emojiMap, emojiTagOf } from '../../../emoji/emojiText'
import { Bubble } from '../Bubble'
import lit from '../lit.module.css'
import styles from './FaceElement.module.css'

/** A sticker: a picture from a trusted host, or one of the app's own stickers, given by its path. */
export function FaceElement({ message }: { message: Message }) {
  const path = message.faceElem?.data ?? ''
  const picture = trustedPictureUrl(path)
  const tag = emojiTagOf(path.slice(path.lastIndexOf('/') + 1))
  if (!picture && !emojiMap.has(tag)) return <Bubble isSelf={message.isSelf}>[表情]</Bubble>
  return (
    <div className={`${styles.face} ${lit.lit}`}>
      {picture ? <QLYNetworkImage className={styles.picture} url={picture} fit="contain" alt="表情" /> : <Emoji tag={tag} />}
    </div>
  )
}
