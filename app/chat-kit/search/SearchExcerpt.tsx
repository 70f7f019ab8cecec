import { EmojiText } from '../emoji/EmojiText'
import styles from './SearchExcerpt.module.css'

/** Number of characters before the keyword that are shown of a long text. */
const charactersBefore = 12
/** Maximum number of characters. No row has room for more. */
const maxLength = 400

interface FoundTextProps {
  text: string
  keyword: string
}

/** The part of a message around the keyword, which is highlighted. */
export function SearchExcerpt({ text, keyword }: FoundTextProps) {
  if (!keyword) return <EmojiText text={text} />
  const keywordPattern = new RegExp(`(${keyword.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')})`, 'gi')
  const start = Math.max(0, text.search(keywordPattern) - charactersBefore)
  const excerpt = `${start > 0 ? '…' : ''}${text.slice(start, start + maxLength)}`
  // Every second piece is the keyword.
  return excerpt.split(keywordPattern).map((piece, index) =>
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
