import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard } from '../../../ui/forms/RowCard'
import { Fee } from './Fee'
import { Gifts } from './Gifts'
import { isDirectSale } from './MembershipSale'
import styles from './PackageCard.module.css'
import { hasFreeDays } from './params'
import type { SalePartProps } from './SalePartProps'

/** The package, the amount, the gifts and the fee. */
export const PackageCard = observer(function PackageCard(props: SalePartProps) {
  const { controller, kind } = props
  const { form, sale } = controller
  const goods = sale[`${kind}Goods`]
  return (
    <FieldCard title="套餐">
      <FormRows form={form} only={['line', `${kind}Goods`]} />
      {hasFreeDays(goods) && (
        <div className={styles.days}>
          <CheckBox round checked={sale[`${kind}Days`]} onChange={(isOn) => form.set(`${kind}Days`, isOn)}>
            赠送{goods?.giveVipDays}天
          </CheckBox>
        </div>
      )}
      {kind === 'opening' && isDirectSale(sale) && (
        <>
          {buildTitle('收款方式', { hasStar: false })}
          <CheckBox checked={sale.isPaidToHeadOffice} onChange={controller.collectAtHeadOffice}>
            总部收款
          </CheckBox>
          <FormRows form={form} only={['vouchers']} />
        </>
      )}
      <FormRows form={form} only={['amount']} />
      <Gifts {...props} />
      <Fee {...props} />
    </FieldCard>
  )
})
