import RightIcon from '~icons/ph/caret-right'
import styles from './CardHead.module.css'

/** The heading of a card that shows a few items and opens the full list. */
export const CardHead = ({ title }: { title: string }) => (
  <span className={styles.head}>
    <strong>{title}</strong>
    全部
    <RightIcon />
  </span>
)
