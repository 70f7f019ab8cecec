import { EmojiText } from '../emoji/EmojiText'
import styles from './FoundText.module.css'

/** So many characters of a long text stand before the word. */
const before = 12
/** More than this fits in none of the places that show it. */
const longest = 400

interface FoundTextProps {
  text: string
  keyword: string
}

/** What a message says around the word that was looked for, which is marked. */
export function FoundText({ text, keyword }: FoundTextProps) {
  if (!keyword) return <EmojiText text={text} />
  const word = new RegExp(`(${keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')})`, 'gi')
  const start = Math.max(0, text.search(word) - before)
  const shown = `${start > 0 ? '…' : ''}${text.slice(start, start + longest)}`
  // Every other piece is the word itself.
  return shown.split(word).map((piece, index) =>
    index % 2 ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: the same piece may come twice
      <mark key={index} className={styles.word}>
        {piece}
      </mark>
    ) : (
      // biome-ignore lint/suspicious/noArrayIndexKey: the same piece may come twice
      <EmojiText key={index} text={piece} />
    ),
  )
}
