import NoBills from '../pictures/NoBills'
import styles from './buildBillNoData.module.css'

/** In place of the bills that a list of the marketplace does not have. */
export const buildBillNoData = () => (
  <div className={styles.empty}>
    <NoBills />
    暂无数据
  </div>
)
