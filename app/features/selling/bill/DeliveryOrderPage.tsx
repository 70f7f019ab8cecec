import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TitleTextButton } from '../../../ui/buttons/TitleTextButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { TabPages } from '../../../ui/tabs/TabPages'
import { DeliveryOrderController } from './DeliveryOrderController'
import styles from './DeliveryOrderPage.module.css'
import type { SaleKind } from './MembershipSale'
import { PackageCard } from './PackageCard'
import { SaleCustomerCard } from './SaleCustomerCard'
import type { SalePartProps } from './SalePartProps'
import { StaffCard } from './StaffCard'

const kinds: { kind: SaleKind; name: string }[] = [
  { kind: 'opening', name: '新建提单' },
  { kind: 'upgrade', name: '会员升级' },
]

/** The form to submit the sale of a membership. */
export const DeliveryOrderPage = observer(function DeliveryOrderPage() {
  const controller = useController(DeliveryOrderController)
  const listButton = <TitleTextButton text="提单列表" onTap={() => pushNamed('/billList')} />
  return (
    <BasePage title="Quillory-协作端" right={listButton} showBack={false} bottom={<CustomButton text="确认开通" onTap={controller.send} />}>
      <div className={styles.forms} inert={controller.isSending}>
        <TabPages
          tabs={kinds.map(({ name }) => name)}
          index={kinds.findIndex(({ kind }) => kind === controller.sale.kind)}
          onChange={(index) => controller.form.set('kind', kinds[index]!.kind)}
          page={(index) => <FormOfKind kind={kinds[index]!.kind} />}
        />
      </div>
    </BasePage>
  )
})

/** Has a new key for each sale, so that the next form is scrolled to its top. */
const FormOfKind = observer(function FormOfKind({ kind }: { kind: SaleKind }) {
  const controller = useController(DeliveryOrderController)
  const partProps: SalePartProps = { controller, kind }
  const { customer, mobile } = controller.sale
  /** The phone number has changed, but the new customer is not known yet. The fields below still belong to the previous one. */
  const isOutdated = customer !== '' && mobile !== customer
  return (
    <div key={controller.saleNumber} className={styles.form}>
      <RowCards>
        <SaleCustomerCard {...partProps} />
        <StaffCard {...partProps} />
        <div className={styles.rest} inert={isOutdated}>
          <PackageCard {...partProps} />
          <FieldCard>
            <FormRows form={controller.form} only={['contracts']} />
          </FieldCard>
        </div>
      </RowCards>
    </div>
  )
})
