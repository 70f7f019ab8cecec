import NoTalk from '../pictures/NoTalk'
import styles from './NoDataWidget.module.css'

/** In place of the rows that a list does not have. */
export function NoDataWidget({ text = '暂无数据' }: { text?: string }) {
  return (
    <div className={styles.empty}>
      <NoTalk />
      {text}
    </div>
  )
}
