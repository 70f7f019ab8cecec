import CopyIcon from '~icons/ph/copy'
import PersonIcon from '~icons/ph/user-circle-duotone'
import { copyContext } from '../../core/helpers/copyContext'
import { timeText } from '../../core/helpers/timeText'
import type { PromotionLeadsRows } from '../../records/promotionLeads'
import { CustomButton } from '../../ui/buttons/CustomButton'
import styles from './LeadCard.module.css'

interface LeadCardProps {
  lead: PromotionLeadsRows
  onFollowUp: (lead: PromotionLeadsRows) => Promise<unknown>
}

/** A potential customer with their question. */
export const LeadCard = ({ lead, onFollowUp }: LeadCardProps) => (
  <article className={styles.card}>
    <header className={styles.head}>
      <PersonIcon />
      <strong>{`${lead.name ?? ''}（${lead.mobile ?? ''}）`}</strong>
      <button type="button" aria-label="复制手机号" onClick={() => void copyContext(lead.mobile ?? '')}>
        <CopyIcon />
      </button>
    </header>
    <p className={styles.question}>{lead.question}</p>
    <footer className={styles.foot}>
      <time>{timeText(lead.createTime)}</time>
      {lead.isFollow !== 1 && <CustomButton text="确认跟进" kind="outline" className={styles.button} onTap={() => onFollowUp(lead)} />}
    </footer>
  </article>
)
