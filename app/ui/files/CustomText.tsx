import styles from './CustomText.module.css'

/** A file name on one line. Where it is too long its middle gives way: its ending stays in sight. */
export function CustomText({ text }: { text: string }) {
  const signs = [...text] // an emoji is not cut in two
  const dot = signs.lastIndexOf('.')
  const end = dot > 0 ? Math.max(1, dot - 3) : signs.length
  return (
    <span className={styles.text}>
      <span>{signs.slice(0, end).join('')}</span>
      <span>{signs.slice(end).join('')}</span>
    </span>
  )
}
