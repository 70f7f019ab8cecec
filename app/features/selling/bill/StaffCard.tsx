import { observer } from 'mobx-react-lite'
import { decimalText } from '../../../records/mapping'
import { FieldCard } from '../../../ui/forms/RowCard'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { AskAgain } from './AskAgain'
import { BillField } from './BillField'
import type { PartProps } from './PartProps'
import { superiorOf } from './params'
import styles from './StaffCard.module.css'

const roles = { supervisor: '销售主任', director: '销售总监' }

/** For whom the membership is, and who has sold it. */
export const StaffCard = observer(function StaffCard(part: PartProps) {
  const { controller, kind } = part
  const { bill, account, found, fillIn, choose } = controller
  if (!account) return null
  const superiors = kind === 'opening' ? (found.superiors.answer ?? []) : []
  return (
    <FieldCard title={kind === 'opening' ? '开通用户' : '升级用户'}>
      <div className={styles.account}>
        <QLYNetworkImage url={account.avatar} width={40} height={40} isHeadImg borderRadius={4} />
        <div>
          {account.nickname}
          {kind === 'upgrade' && <HeldMembership {...part} />}
        </div>
      </div>
      <BillField
        {...part}
        field="salesperson"
        title="业务员"
        hint="请选择业务员"
        value={bill.salesperson?.nickName ?? ''}
        onTap={choose.salesperson}
      />
      {kind === 'opening' && <AskAgain lookUp={found.superiors} text="上级查询失败" />}
      {(['supervisor', 'director'] as const).map((role) => {
        const superior = superiorOf(bill, role, superiors)
        if (!superior) return null
        const value = superior.nickName ?? ''
        return (
          <BillField
            key={role}
            {...part}
            field={role}
            title={roles[role]}
            hint="请选择"
            value={value}
            onTap={() => choose.superior(role)}
          />
        )
      })}
      <BillField
        {...part}
        field="outbound"
        title="外访经理"
        hint="请选择外访经理"
        must={false}
        value={bill.outbound?.nickName ?? ''}
        onTap={choose.outbound}
      />
      <BillField
        {...part}
        field="followPer"
        title="随访人员"
        hint="请输入随访人员"
        must={false}
        value={bill.followPer}
        onChange={(text) => fillIn('followPer', text)}
      />
    </FieldCard>
  )
})

const amountText = (amount: number | null) => (amount === null ? '' : decimalText(amount))

const HeldMembership = observer(function HeldMembership({ controller }: PartProps) {
  const { membership } = controller.bill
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
