import { observer } from 'mobx-react-lite'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { FieldCard } from '../../../ui/forms/RowCard'
import { BillField } from './BillField'
import { Fee } from './Fee'
import { Gifts } from './Gifts'
import styles from './GoodsCard.module.css'
import type { PartProps } from './PartProps'
import { Payment } from './Payment'
import { hasDays } from './params'

/** What was bought, for how much, and what comes with it. */
export const GoodsCard = observer(function GoodsCard(part: PartProps) {
  const { controller, kind } = part
  const { bill, fillIn, choose } = controller
  const goods = bill[`${kind}Goods`]
  return (
    <FieldCard title="套餐">
      <BillField
        {...part}
        field="line"
        title="产品线"
        hint="请选择产品线"
        value={bill.line?.dictLabel ?? ''}
        onTap={() => choose.line(kind)}
      />
      <BillField
        {...part}
        field={`${kind}Goods`}
        title={kind === 'opening' ? '购买' : '套餐升级'}
        hint="请选择购买的VIP年限"
        value={goods?.info ?? ''}
        onTap={() => choose.goods(kind)}
      />
      {hasDays(goods) && (
        <div className={styles.days}>
          <CheckBox round checked={bill[`${kind}Days`]} onChange={(on) => fillIn(`${kind}Days`, on)}>
            赠送{goods?.giveVipDays}天
          </CheckBox>
        </div>
      )}
      {kind === 'opening' && <Payment {...part} />}
      <BillField
        {...part}
        field="amount"
        title="实际成交金额"
        hint="请输入金额"
        value={bill.amount}
        onChange={(text) => fillIn('amount', text)}
        keyboardType="number"
        allowed={/[\d.]/}
      />
      <Gifts {...part} />
      <Fee {...part} />
    </FieldCard>
  )
})
