import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { SendButton } from '../../../ui/buttons/SendButton'
import { bind } from '../../../ui/fields/bind'
import { buildMaxLineTextField, buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { CreateIntentController } from './CreateIntentController'
import styles from './CreateIntentPage.module.css'

export const CreateIntentPage = observer(function CreateIntentPage() {
  const controller = useController(CreateIntentController)
  const { form } = controller
  return (
    <BasePage title="建意向" right={<SendButton text="保存" send={controller.addCustomer} />}>
      <div className={styles.form}>
        {buildTitle('用户类型')}
        {buildTextField('请选择用户类型', { value: form.userType, onTap: controller.chooseUserType })}
        {buildTitle('姓名')}
        {buildTextField('请输入姓名', bind(form, 'name'))}
        {buildTitle('手机号')}
        {buildTextField('请输入手机号', { ...bind(form, 'mobile'), keyboardType: 'phone' })}
        {buildTitle('客户类型')}
        {buildTextField('请选择客户类型', { value: form.clientType, onTap: controller.chooseClientType })}
        {buildTitle('意向级别')}
        {buildTextField('请选择意向级别', { value: form.typeLevel?.name ?? '', onTap: controller.chooseLevel })}
        {buildTitle('用户诉求')}
        {buildMaxLineTextField(bind(form, 'userIssue'))}
        {buildTitle('微信号', { hasStar: false })}
        {buildTextField('请输入', bind(form, 'wechat'))}
        {buildTitle('是否有证据', { hasStar: false })}
        {buildTextField('请选择', { value: form.evidence, onTap: controller.chooseEvidence })}
        {buildTitle('所在地', { hasStar: false })}
        {buildTextField('请选择', { value: form.location, onTap: controller.chooseLocation })}
        {buildTitle('详细地址', { hasStar: false })}
        {buildTextField('请输入详细地址', bind(form, 'address'))}
      </div>
    </BasePage>
  )
})
