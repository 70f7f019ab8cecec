import { observer } from 'mobx-react-lite'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { SendButton } from '../../ui/buttons/SendButton'
import { FormRows } from '../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../ui/forms/RowCard'
import { ReportController } from './ReportController'
import styles from './ReportPage.module.css'

/** Reports a chat to the company. */
export const ReportPage = observer(function ReportPage() {
  const controller = useController(ReportController)
  return (
    <BasePage title="举报">
      <RowCards>
        <FieldCard>
          <h2 className={styles.title}>
            举报名称：<span className={styles.name}>{controller.reportName}</span>
          </h2>
          <FormRows form={controller.form} />
        </FieldCard>
        <SendButton text="提交" send={controller.submitAppComplain} />
      </RowCards>
    </BasePage>
  )
})
