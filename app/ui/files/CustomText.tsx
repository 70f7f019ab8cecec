import styles from './CustomText.module.css'

/** A file name in one line. A long name is cut in the middle, so that its extension stays visible. */
export function CustomText({ text }: { text: string }) {
  const characters = [...text] // `text.split('')` would split emoji
  const dot = characters.lastIndexOf('.')
  const splitIndex = dot > 0 ? Math.max(1, dot - 3) : characters.length
  return (
    <span className={styles.text}>
      <span>{characters.slice(0, splitIndex).join('')}</span>
      <span>{characters.slice(splitIndex).join('')}</span>
    </span>
  )
}
