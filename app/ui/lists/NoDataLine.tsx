import styles from './NoDataLine.module.css'

/** A text between two lines that fade away: the end of a list, or a parting. */
export function NoDataLine({ text = '没有更多了' }: { text?: string }) {
  return <p className={styles.line}>{text}</p>
}
