import { Fragment } from 'react'
import styles from './LinkedText.module.css'

interface LinkedTextProps {
  text: string
  /** The part of `text` that can be tapped, wherever it occurs. */
  link: string
  onTap: () => void
}

export function LinkedText({ text, link, onTap }: LinkedTextProps) {
  return text.split(link).map((part, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text have no id
    <Fragment key={index}>
      {index > 0 && (
        <button type="button" className={styles.link} onClick={onTap}>
          {link}
        </button>
      )}
      {part}
    </Fragment>
  ))
}
