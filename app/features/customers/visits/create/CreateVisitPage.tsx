import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { SendButton } from '../../../../ui/buttons/SendButton'
import { bind } from '../../../../ui/fields/bind'
import { buildMaxLineTextField, buildTextField } from '../../../../ui/forms/buildTextField'
import { buildTitle } from '../../../../ui/forms/buildTitle'
import { CustomerFacts } from '../../shared/CustomerFacts'
import { Tag } from '../../shared/Tag'
import { AttachmentList } from './AttachmentList'
import { CreateVisitController } from './CreateVisitController'
import styles from './CreateVisitPage.module.css'

export const CreateVisitPage = observer(function CreateVisitPage() {
  const controller = useController(CreateVisitController)
  const { form, args: customer } = controller
  return (
    <BasePage title="填写外访申请" right={<SendButton text="提交" send={controller.addVisit} />} background="var(--surface)">
      <header className={styles.customer}>
        <CustomerFacts name={customer?.name} userType={customer?.userType} mobile={customer?.mobile} />
        {customer?.intentionLevel && <Tag>{customer.intentionLevel}</Tag>}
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
        <AttachmentList attachments={controller.attachments} onAdd={controller.attach} />
      </div>
    </BasePage>
  )
})
