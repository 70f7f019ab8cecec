import { observer } from 'mobx-react-lite'
import { decimalText } from '../../../records/mapping'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard } from '../../../ui/forms/RowCard'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { LookUpRetry } from './LookUpRetry'
import type { SalePartProps } from './SalePartProps'
import styles from './StaffCard.module.css'

/** The account that gets the membership, and the staff who have sold it. */
export const StaffCard = observer(function StaffCard(props: SalePartProps) {
  const { controller, kind } = props
  const { form, account, lookUps } = controller
  if (!account) return null
  return (
    <FieldCard title={kind === 'opening' ? '开通用户' : '升级用户'}>
      <div className={styles.account}>
        <QLYNetworkImage url={account.avatar} width={40} height={40} isHeadImg borderRadius={4} />
        <div>
          {account.nickname}
          {kind === 'upgrade' && <HeldMembership {...props} />}
        </div>
      </div>
      <FormRows form={form} only={['salesperson']} />
      {kind === 'opening' && (
        <>
          <LookUpRetry lookUp={lookUps.superiors} text="上级查询失败" />
          <FormRows form={form} only={['supervisor', 'director']} />
        </>
      )}
      <FormRows form={form} only={['outbound', 'followPer']} />
    </FieldCard>
  )
})

const amountText = (amount: number | null) => (amount === null ? '' : decimalText(amount))

const HeldMembership = observer(function HeldMembership({ controller }: SalePartProps) {
  const { membership } = controller.sale
  if (!membership) return null
  const { vipTypeName, residueVipDay, practicalMoney, billLadingMoney } = membership
  return (
    <>
      <div className={styles.chips}>
        <span>{vipTypeName}</span>
        <span>剩余天数：{residueVipDay}天</span>
      </div>
      <p>当前套餐实际成交金额：{amountText(practicalMoney)}元</p>
      {controller.showBillFee && <p>当前套餐提单费：{amountText(billLadingMoney)}元</p>}
    </>
  )
})
