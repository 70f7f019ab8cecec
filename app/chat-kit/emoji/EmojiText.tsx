import { Emoji } from './Emoji'
import { emojiMap, splitEmoji } from './emojiText'

/** A text with pictures in place of emoji tags. Unknown tags stay as they are. */
export const EmojiText = ({ text }: { text: string }) =>
  // biome-ignore lint/suspicious/noArrayIndexKey: the same piece may come twice
  splitEmoji(text).map((piece, index) => (emojiMap.has(piece) ? <Emoji key={index} tag={piece} /> : piece))
