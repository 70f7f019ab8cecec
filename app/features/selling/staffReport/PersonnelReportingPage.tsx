import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-bold'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { SendButton } from '../../../ui/buttons/SendButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { PersonnelReportingController } from './PersonnelReportingController'
import styles from './PersonnelReportingPage.module.css'

export const PersonnelReportingPage = observer(function PersonnelReportingPage() {
  const { form, yearMonth, chooseMonth, canSubmit, report } = useController(PersonnelReportingController)
  return (
    <BasePage title="人员报备" bottom={report.status === 'failed' ? <CustomButton text="重新获取" onTap={report.load} /> : <Submit />}>
      <RowCards>
        <FieldCard>
          <header className={styles.head}>
            人员报备
            <button type="button" className={styles.month} aria-label={`选择月份，${yearMonth}`} onClick={() => void chooseMonth()}>
              {yearMonth}
              <DownIcon />
            </button>
          </header>
          <fieldset className={styles.counts} disabled={!canSubmit}>
            <FormRows form={form} />
          </fieldset>
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

const Submit = observer(function Submit() {
  const { canSubmit, editReportData } = useController(PersonnelReportingController)
  return canSubmit ? <SendButton text="提交" send={editReportData} /> : <CustomButton text="提交" disabled />
})
