import styles from './CustomText.module.css'

/** A file name on one line. Where it is too long its middle gives way: its ending stays in sight. */
export function CustomText({ text }: { text: string }) {
  const dot = text.lastIndexOf('.')
  const end = dot > 0 ? Math.max(1, dot - 3) : text.length
  return (
    <span className={styles.text}>
      <span>{text.slice(0, end)}</span>
      <span>{text.slice(end)}</span>
    </span>
  )
}
