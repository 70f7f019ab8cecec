import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController, useRoute } from '../../../core/NavigatorView'
import { navigator } from '../../../core/navigator'
import { bind } from '../../../ui/fields/bind'
import { buildMaxLineTextField, buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { SendButton } from '../SendButton'
import { AttachmentList } from './AttachmentList'
import { CreateVisitController } from './CreateVisitController'
import styles from './CreateVisitPage.module.css'

export const CreateVisitPage = observer(function CreateVisitPage() {
  const route = useRoute()
  const controller = useController(CreateVisitController)
  const { form, args: customer } = controller
  const send = async () => {
    if (await controller.addVisit()) navigator.close(route, true)
  }
  return (
    <BasePage title="填写外访申请" right={<SendButton text="提交" onTap={send} />} background="var(--surface)">
      <header className={styles.customer}>
        <div>
          <h2>{customer?.name}</h2>
          <p>用户类型：{customer?.userType}</p>
          <p>手机号：{customer?.mobile}</p>
        </div>
        {customer?.intentionLevel && <span className={styles.level}>{customer.intentionLevel}</span>}
      </header>
      <div className={styles.form}>
        {buildTitle('外访时间')}
        {buildTextField('请选择时间', { value: form.startTime, onTap: controller.chooseTime })}
        {buildTitle('意向级别')}
        {buildTextField('请选择意向级别', { value: form.typeLevel?.name ?? '', onTap: controller.chooseLevel })}
        {buildTitle('报价')}
        {buildTextField('请输入报价', { ...bind(form, 'bidPrice'), keyboardType: 'number' })}
        {buildTitle('外访所在地')}
        {buildTextField('请选择', { value: form.location, onTap: controller.chooseLocation })}
        {buildTitle('外访地址')}
        {buildTextField('请输入外访地址', bind(form, 'address'))}
        {buildTitle('用户诉求')}
        {buildMaxLineTextField(bind(form, 'userIssue'))}
        {buildTitle('上传附件', { hasStar: false })}
        <AttachmentList attachments={controller.attachments} />
      </div>
    </BasePage>
  )
})
