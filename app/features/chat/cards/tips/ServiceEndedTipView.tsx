import type { ServiceEndedTip } from '../../../../records/messageCards'
import styles from './tips.module.css'

export const ServiceEndedTipView = ({ content }: ServiceEndedTip) => <p className={styles.tip}>{content ?? '服务已结束,祝您生活愉快'}</p>
