import { Emoji } from './Emoji'
import { emojiMap, splitEmoji } from './emojiText'

/** A text whose tags show as their pictures; a tag that nobody knows stays as it was typed. */
export const EmojiText = ({ text }: { text: string }) =>
  // biome-ignore lint/suspicious/noArrayIndexKey: the same piece may come twice
  splitEmoji(text).map((piece, index) => (emojiMap.has(piece) ? <Emoji key={index} tag={piece} /> : piece))
