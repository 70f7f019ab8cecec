import type { ServiceEndedTip as Tip } from '../../../../records/messageCards'
import styles from './tips.module.css'

export const ServiceEndedTipView = ({ content }: Tip) => <p className={styles.tip}>{content ?? '服务已结束,祝您生活愉快'}</p>
