import RightIcon from '~icons/ph/caret-right'
import styles from './CardHead.module.css'

/** Above a few of many; all of them lie behind it. */
export const CardHead = ({ title }: { title: string }) => (
  <span className={styles.head}>
    <strong>{title}</strong>
    全部
    <RightIcon />
  </span>
)
