import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { FormRows } from '../../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../../ui/forms/RowCard'
import { CustomerFacts } from '../../shared/CustomerFacts'
import { Tag } from '../../shared/Tag'
import { CreateVisitController } from './CreateVisitController'
import styles from './CreateVisitPage.module.css'

export function CreateVisitPage() {
  const { form, args: customer, addVisit } = useController(CreateVisitController)
  return (
    <BasePage title="填写外访申请" right={<SendButton text="提交" send={addVisit} inTitleBar />}>
      <header className={styles.customer}>
        <CustomerFacts name={customer?.name} userType={customer?.userType} mobile={customer?.mobile} />
        {customer?.intentionLevel && <Tag>{customer.intentionLevel}</Tag>}
      </header>
      <RowCards>
        <FieldCard>
          <FormRows form={form} />
        </FieldCard>
      </RowCards>
    </BasePage>
  )
}
