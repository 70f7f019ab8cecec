import { Emoji } from '../../emoji/Emoji'
import { emojiPictures } from './emojis'

/** An emoji by its code point. Drawn as a picture if there is one, so that it looks the same on every phone. */
export function ReactionEmoji({ code }: { code: number }) {
  const emoji = String.fromCodePoint(code)
  const picture = emojiPictures[emoji]
  return picture ? <Emoji tag={emoji} picture={picture} /> : emoji
}
