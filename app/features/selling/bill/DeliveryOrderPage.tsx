import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { TabPages } from '../../../ui/tabs/TabPages'
import type { SaleKind } from './Bill'
import { CustomerCard } from './CustomerCard'
import { DeliveryOrderController } from './DeliveryOrderController'
import styles from './DeliveryOrderPage.module.css'
import { GoodsCard } from './GoodsCard'
import type { PartProps } from './PartProps'
import { StaffCard } from './StaffCard'

const kinds: { kind: SaleKind; name: string }[] = [
  { kind: 'opening', name: '新建提单' },
  { kind: 'upgrade', name: '会员升级' },
]

/** The form for a bill, which is the sale of a membership. */
export const DeliveryOrderPage = observer(function DeliveryOrderPage() {
  const controller = useController(DeliveryOrderController)
  const toList = <TitleTextButton text="提单列表" onTap={() => pushNamed('/billList')} />
  return (
    <BasePage title="Quillory-协作端" right={toList} showBack={false} bottom={<CustomButton text="确认开通" onTap={controller.send} />}>
      <div className={styles.forms} inert={controller.isSending}>
        <TabPages
          tabs={kinds.map(({ name }) => name)}
          index={kinds.findIndex(({ kind }) => kind === controller.bill.kind)}
          onChange={(index) => controller.form.set('kind', kinds[index]!.kind)}
          page={(index) => <BillForm kind={kinds[index]!.kind} />}
        />
      </div>
    </BasePage>
  )
})

/** Has a new key for each bill, so that the next one begins at the top. */
const BillForm = observer(function BillForm({ kind }: { kind: SaleKind }) {
  const controller = useController(DeliveryOrderController)
  const part: PartProps = { controller, kind }
  const { customer, mobile } = controller.bill
  /** The phone number has changed, but the new customer is not known yet. The fields below still belong to the previous one. */
  const isOutdated = customer !== '' && mobile !== customer
  return (
    <div key={controller.billNumber} className={styles.form}>
      <RowCards>
        <CustomerCard {...part} />
        <StaffCard {...part} />
        <div className={styles.rest} inert={isOutdated}>
          <GoodsCard {...part} />
          <FieldCard>
            <FormRows form={controller.form} only={['contracts']} />
          </FieldCard>
        </div>
      </RowCards>
    </div>
  )
})
