import styles from './NoDataLine.module.css'

/** A text between two fading lines, for the end of a list or as a divider. */
export function NoDataLine({ text = '没有更多了' }: { text?: string }) {
  return <p className={styles.line}>{text}</p>
}
