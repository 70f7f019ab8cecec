import HealthIcon from '~icons/ph/heartbeat-fill'
import { showTextToast } from '../../../core/pages/toast'
import type { CompanyHealthElem } from '../../../records/messageCards'
import { Card } from './Card'
import styles from './CompanyHealthCard.module.css'

/** Offers a legal check of a company. */
export const CompanyHealthCard = ({ title, info }: CompanyHealthElem) => (
  <Card hasMenu className={styles.card} onTap={() => showTextToast('仅会员用户享受服务')}>
    <HealthIcon className={styles.icon} />
    <span className={styles.about}>
      <strong>{title}</strong>
      <span>{info}</span>
    </span>
  </Card>
)
