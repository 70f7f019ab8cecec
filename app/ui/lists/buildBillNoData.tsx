import EmptyClipboard from '../pictures/EmptyClipboard'
import styles from './buildBillNoData.module.css'

/** Shown instead of an empty list of orders on the lawyers' marketplace. */
export const buildBillNoData = () => (
  <div className={styles.empty}>
    <EmptyClipboard />
    暂无数据
  </div>
)
