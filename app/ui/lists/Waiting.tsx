import styles from './Waiting.module.css'

interface WaitingProps {
  /** As many as would come in a small place; else they fill the room. */
  rows?: number
}

/** Grey rows where the content will come, once it takes a moment. */
export const Waiting = ({ rows = 12 }: WaitingProps) => (
  <div className={styles.waiting} data-waiting data-instead role="progressbar" aria-label="正在加载">
    {Array.from({ length: rows }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
      <span key={index} className={styles.row} />
    ))}
  </div>
)
