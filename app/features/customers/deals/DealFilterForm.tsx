import { observer } from 'mobx-react-lite'
import { buildTimeSelectItem } from '../../../ui/dates/buildTimeSelectItem'
import { bind } from '../../../ui/fields/bind'
import { Radio } from '../../../ui/fields/Radio'
import { buildTextField } from '../../../ui/forms/buildTextField'
import { buildTitle } from '../../../ui/forms/buildTitle'
import { businessTypesText, contractConfirmations } from './DealFilter'
import styles from './DealFilterForm.module.css'
import type { DealListController } from './DealListController'
import { showBusinessTypeSheet } from './showBusinessTypeSheet'

export const DealFilterForm = observer(function DealFilterForm({ controller: { filter, options } }: { controller: DealListController }) {
  const chooseUserType = async () => {
    filter.userType = (await options.choose('userTypes')) ?? filter.userType
  }
  const chooseVipType = async () => {
    filter.vipType = (await options.choose('vipTypes')) ?? filter.vipType
  }
  return (
    <>
      {buildTitle('手机号', { hasStar: false, top: 0 })}
      {buildTextField('请输入手机号', { ...bind(filter, 'mobile'), keyboardType: 'phone' })}
      {buildTitle('昵称', { hasStar: false })}
      {buildTextField('请输入姓名', bind(filter, 'nickname'))}
      {buildTitle('业务员', { hasStar: false })}
      {buildTextField('请输入业务员姓名', bind(filter, 'saleNickName'))}
      {buildTitle('业务类型', { hasStar: false })}
      {buildTextField('请选择业务类型', {
        value: businessTypesText(filter, options.businessDivisions),
        onTap: () => showBusinessTypeSheet(filter, options),
      })}
      {buildTitle('用户类别', { hasStar: false })}
      {buildTextField('请选择用户类别', { value: filter.userType?.name ?? '', onTap: chooseUserType })}
      {buildTitle('会员类型', { hasStar: false })}
      {buildTextField('请选择会员类型', { value: filter.vipType?.name ?? '', onTap: chooseVipType })}
      {buildTitle('是否确认合同', { hasStar: false })}
      <div className={styles.choices} role="radiogroup" aria-label="是否确认合同">
        {Object.entries(contractConfirmations).map(([name, value]) => (
          <Radio
            key={value}
            name="isContractConfirm"
            checked={filter.isContractConfirm === value}
            onChange={() => (filter.isContractConfirm = value)}
          >
            {name}
          </Radio>
        ))}
      </div>
      {buildTitle('过期时间', { hasStar: false })}
      <div className={styles.dates}>
        {buildTimeSelectItem('开始时间', filter, 'startTime')}
        {buildTimeSelectItem('结束时间', filter, 'endTime')}
      </div>
    </>
  )
})
