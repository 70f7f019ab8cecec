import type { Message } from '../../../../platform/chat'
import { isWebAddress } from '../../../../platform/links'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { Emoji } from '../../../emoji/Emoji'
import { emojiMap, tagOf } from '../../../emoji/emojiText'
import { Bubble } from '../Bubble'
import lit from '../lit.module.css'
import styles from './FaceElement.module.css'

/** A sticker: a picture from the web, or one of the app's own by its path. */
export function FaceElement({ message }: { message: Message }) {
  const path = message.faceElem?.data ?? ''
  const tag = tagOf(path.slice(path.lastIndexOf('/') + 1))
  if (!isWebAddress(path) && !emojiMap.has(tag)) return <Bubble isSelf={message.isSelf}>[表情]</Bubble>
  return (
    <div className={`${styles.face} ${lit.lit}`}>
      {isWebAddress(path) ? <QLYNetworkImage className={styles.picture} url={path} fit="contain" alt="表情" /> : <Emoji tag={tag} />}
    </div>
  )
}
