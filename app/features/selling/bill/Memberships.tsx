import { showErrorToast } from '../../../core/pages/toast'
import type { BillUserInfo2Entity, BillUserInfo2VipRecordList } from '../../../records/soldBills'
import { isSameMembership } from './MembershipSale'
import styles from './Memberships.module.css'
import card from './SaleCustomerCard.module.css'

export const noMembershipText = '该客户没有会员，不能升级'

interface MembershipsProps {
  account: BillUserInfo2Entity | null
  chosen?: BillUserInfo2VipRecordList | null
  onChoose?: (membership: BillUserInfo2VipRecordList) => void
}

/** The memberships of an account. For an upgrade, the user selects one of them. */
export function Memberships({ account, chosen = null, onChoose }: MembershipsProps) {
  if (!account?.vipRecordList?.length) return account && onChoose ? <p className={card.state}>{noMembershipText}</p> : null
  return (
    <section className={styles.memberships} aria-label="会员">
      {account.vipRecordList.map((membership, index) => {
        const { vipTypeName, vipValidDateStr, residueVipDay, isAllowUpgrade } = membership
        const isChosen = isSameMembership(chosen, membership)
        const choose = () => isChosen || (isAllowUpgrade ? onChoose?.(membership) : showErrorToast('该套餐已超过可升级期限'))
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two memberships can be equal
          <button key={index} type="button" disabled={!onChoose} aria-pressed={isChosen} onClick={choose}>
            <span className={styles.name}>
              {vipTypeName}
              <small>过期时间：{vipValidDateStr}</small>
            </span>
            <small>剩余:{residueVipDay}天</small>
          </button>
        )
      })}
    </section>
  )
}
