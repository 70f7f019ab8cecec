import { observer } from 'mobx-react-lite'
import DownIcon from '~icons/ph/caret-down-bold'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { FieldCard, RowCards } from '../../../ui/forms/RowCard'
import { PersonnelReportingController } from './PersonnelReportingController'
import styles from './PersonnelReportingPage.module.css'

export const PersonnelReportingPage = observer(function PersonnelReportingPage() {
  const controller = useController(PersonnelReportingController)
  const { yearMonth, chooseMonth, canSubmit, report } = controller
  const count = (key: 'saleStaffCount' | 'rearStaffCount', hintText: string) =>
    buildTextField(hintText, { ...bind(controller, key), keyboardType: 'number', disabled: !canSubmit })
  return (
    <BasePage title="人员报备" bottom={report.status === 'failed' ? <CustomButton text="重新获取" onTap={report.read} /> : <Submit />}>
      <RowCards>
        <FieldCard>
          <header className={styles.head}>
            人员报备
            <button type="button" className={styles.month} aria-label={`选择月份，${yearMonth}`} onClick={() => void chooseMonth()}>
              {yearMonth}
              <DownIcon />
            </button>
          </header>
          {buildTitle('销售人数')}
          {count('saleStaffCount', '请输入销售人数')}
          {buildTitle('后勤人数')}
          {count('rearStaffCount', '请输入后勤人数')}
        </FieldCard>
      </RowCards>
    </BasePage>
  )
})

const Submit = observer(function Submit() {
  const { canSubmit, editReportData } = useController(PersonnelReportingController)
  return canSubmit ? <SendButton text="提交" send={editReportData} /> : <CustomButton text="提交" disabled />
})
