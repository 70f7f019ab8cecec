import { memo } from 'react'
import { EmojiText } from '../../../emoji/EmojiText'
import styles from './LinkText.module.css'

/** Punctuation at the end belongs to the sentence around an address, and not to the address. */
const webAddressPattern = /((?:https?:\/\/|(?<![a-z\d])www\.)[-\w+&@#/%?=~|!:,.;$]*[-\w+&@#/%=~|])/i

/** A text with emoji as pictures and web addresses as links. */
export const LinkText = memo(function LinkText({ text }: { text: string }) {
  return text.split(webAddressPattern).map((piece, index) => {
    const address = /^http/i.test(piece) ? piece : `http://${piece}`
    const isLink = index % 2 === 1 && URL.canParse(address)
    // biome-ignore-start lint/suspicious/noArrayIndexKey: the same piece may come twice
    if (!isLink) return <EmojiText key={index} text={piece} />
    return (
      <a key={index} className={styles.link} href={address} target="_blank" rel="noreferrer" onClick={(event) => event.stopPropagation()}>
        {piece}
      </a>
    )
    // biome-ignore-end lint/suspicious/noArrayIndexKey: the same piece may come twice
  })
})
