import { observer } from 'mobx-react-lite'
import { useController } from '../../../../core/pages/NavigatorView'
import { regionText } from '../../../../ui/address/showAddressSelector'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { bind } from '../../../../ui/fields/bind'
import { buildRowTextField } from '../../../../ui/forms/buildRowTextField'
import { buildMaxLineTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import { LawyerHandoverController } from './LawyerHandoverController'
import styles from './showLawyerHandover.module.css'

const title = '请填写信息'
const caseQuestions = '1.事情发生在什么时候？\n2.事情的大概\n3.您这边有没有相关证据提供？'
const digits = /[0-9.]/
const dark = { titleColor: 'var(--text)' }
const answers = [
  { id: '1', name: '是' },
  { id: '0', name: '否' },
]

export const showLawyerHandover = (groupID: string) =>
  showSheet(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <LawyerHandoverForm />
      </>
    ),
    { label: title, height: 'calc(100% - 50px)', args: { groupID } },
  )

const LawyerHandoverForm = observer(function LawyerHandoverForm() {
  const { form, isSending, chooseCaseType, chooseRegion, submitForm } = useController(LawyerHandoverController)
  const amount = { ...dark, must: false, hasText: true, keyboardType: 'number', allowed: digits } as const
  return (
    <>
      <div className={styles.form} inert={isSending}>
        {buildRowTextField('案件类型', '请选择案件类型', { ...dark, value: form.caseType?.dictLabel ?? '', onTap: chooseCaseType })}
        {buildRowTextField('标的额（元）', '涉案/欠款金额（选填）', { ...amount, ...bind(form, 'subjectAmount') })}
        <div className={styles.content}>
          {buildTitle('案件基本情况')}
          {buildMaxLineTextField({ hintText: caseQuestions, minLines: 5, maxLines: 8, ...bind(form, 'caseContent') })}
        </div>
        {buildRowTextField('所在地区', '请选择', { ...dark, value: form.region ? regionText(form.region) : '', onTap: chooseRegion })}
        {buildRowTextField('律师费用预算', '请输入涉案金额', { ...amount, ...bind(form, 'lawyerFees') })}
        <fieldset className={styles.choice}>
          <legend>是否接受其他地区律师</legend>
          {answers.map(({ id, name }) => (
            <label key={id}>
              <input
                type="radio"
                name="acceptLawyerOtherRegion"
                checked={form.acceptLawyerOtherRegion === id}
                onChange={() => {
                  form.acceptLawyerOtherRegion = id
                }}
              />
              {name}
            </label>
          ))}
        </fieldset>
      </div>
      <div className={styles.bottom}>
        <CustomButton text="帮我打官司" onTap={submitForm} />
      </div>
    </>
  )
})
