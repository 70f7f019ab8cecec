import { EmojiText } from '../emoji/EmojiText'
import styles from './FoundText.module.css'

/** So many characters of a long text stand before the word. */
const before = 12

interface FoundTextProps {
  text: string
  keyword: string
}

/** What a message says around the word that was looked for, which is marked. */
export function FoundText({ text, keyword }: FoundTextProps) {
  if (!keyword) return <EmojiText text={text} />
  const word = keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
  const [first = '', ...rest] = text.split(new RegExp(`(${word})`, 'gi'))
  const start = rest.length && first.length > before ? `…${first.slice(-before)}` : first
  // Every other piece is the word itself.
  return [start, ...rest].map((piece, index) =>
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
