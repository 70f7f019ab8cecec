import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard } from '../../../ui/forms/RowCard'
import { isDirect } from './Bill'
import { Fee } from './Fee'
import { Gifts } from './Gifts'
import styles from './GoodsCard.module.css'
import type { PartProps } from './PartProps'
import { hasFreeDays } from './params'

/** The package, the amount, the gifts and the fee. */
export const GoodsCard = observer(function GoodsCard(part: PartProps) {
  const { controller, kind } = part
  const { form, bill } = controller
  const goods = bill[`${kind}Goods`]
  return (
    <FieldCard title="套餐">
      <FormRows form={form} only={['line', `${kind}Goods`]} />
      {hasFreeDays(goods) && (
        <div className={styles.days}>
          <CheckBox round checked={bill[`${kind}Days`]} onChange={(on) => form.set(`${kind}Days`, on)}>
            赠送{goods?.giveVipDays}天
          </CheckBox>
        </div>
      )}
      {kind === 'opening' && isDirect(bill) && (
        <>
          {buildTitle('收款方式', { hasStar: false })}
          <CheckBox checked={bill.isPaidToHeadOffice} onChange={controller.collectAtHeadOffice}>
            总部收款
          </CheckBox>
          <FormRows form={form} only={['vouchers']} />
        </>
      )}
      <FormRows form={form} only={['amount']} />
      <Gifts {...part} />
      <Fee {...part} />
    </FieldCard>
  )
})
