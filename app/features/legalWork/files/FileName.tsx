import styles from './FileName.module.css'

/** So much of the end stays in sight: what tells one long name from another mostly stands there. */
const tailLength = 8

/** The name of a file on one line. A long one is cut in its middle. */
export const FileName = ({ name }: { name: string }) => (
  <span className={styles.name} title={name}>
    <span className={styles.start}>{name.slice(0, -tailLength)}</span>
    <span className={styles.tail}>{name.slice(-tailLength)}</span>
  </span>
)
