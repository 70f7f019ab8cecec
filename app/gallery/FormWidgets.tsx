/*
 * Shows the builders for form rows, from titled fields to cards with switches, filled from one
 * observable customer. Typed fields write to it through `bind`, while chosen ones display a value
 * and open a selector when tapped. The selectors write their result back to the customer, which
 * redraws the form.
 */
import { observer, useLocalObservable } from 'mobx-react-lite'
import BillIcon from '~icons/ph/receipt'
import WalletIcon from '~icons/ph/wallet'
import { regionText, showAddressSelector } from '../ui/address/showAddressSelector'
import { bind } from '../ui/fields/bind'
import { buildHeight60Row, buildHeight60RowTextField, buildHeight80Row, buildHeight80RowTextField } from '../ui/forms/buildHeight60Row'
import { buildRowLabel, buildRowLabel2, buildRowTextField, RowWithControl } from '../ui/forms/buildRowTextField'
import { buildMaxLineTextField, buildTextField } from '../ui/forms/buildTextField'
import { buildTitle } from '../ui/forms/buildTitle'
import { CardRow, RowCard } from '../ui/forms/RowCard'
import { Switch, SwitchRow } from '../ui/forms/SwitchRow'
import { showPickerModal } from '../ui/sheets/showPickerModal'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

/**
 * Wrapped in objects because the chosen level is read back through its `name`.
 */
const levels = ['A 意向强烈', 'B 有意向', 'C 待培养', 'D 暂无意向'].map((name) => ({ name }))

/**
 * The `build…` helpers are called as plain functions, not used as components. What they read from
 * the customer while running is therefore tracked by this observer, which redraws the whole form.
 */
export const FormWidgets = observer(function FormWidgets() {
  // Holds the texts as displayed, not ids or codes. `name` is bound to two fields, the first one
  // and the last row of the second card, so typing in one also changes the other.
  const customer = useLocalObservable(() => ({
    name: '',
    level: '',
    region: '',
    wish: '',
    mobile: '',
    price: '',
    office: '',
    isTold: true,
    isUrgent: false,
  }))
  // Waits for the picker and copies the name of the chosen level.
  const chooseLevel = async () => {
    const level = await showPickerModal(levels, { selectPickerType: 'intendedCustomers', title: '请选择意向级别' })
    // Closing the picker without a choice must not erase an earlier level, so an empty result
    // changes nothing.
    if (level) customer.level = level.name
  }
  // Works like `chooseLevel`, but the selector gives a structured region, which `regionText` turns
  // into the one string the field shows.
  const chooseRegion = async () => {
    const region = await showAddressSelector()
    if (region) customer.region = regionText(region)
  }
  // Options vary from row to row to show their effect: `hasStar` and `must` are switched off once
  // each, `unit` adds a unit to the amount, and `allowed` limits the phone number to digits.
  return (
    <Section title="表单">
      <div>
        {buildTitle('客户姓名', { top: 0 })}
        {buildTextField('请输入客户姓名', bind(customer, 'name'))}
        {buildTitle('意向级别')}
        {buildTextField('请选择意向级别', { value: customer.level, onTap: chooseLevel })}
        {buildTitle('所在地区')}
        {buildTextField('请选择所在地区', { value: customer.region, onTap: chooseRegion })}
        {buildTitle('用户诉求', { hasStar: false })}
        {buildMaxLineTextField(bind(customer, 'wish'))}
      </div>
      <div className={styles.card}>
        {buildRowTextField('手机号', '请输入手机号', { ...bind(customer, 'mobile'), keyboardType: 'phone', allowed: /\d/ })}
        {buildRowTextField('案件标的', '请输入金额', { ...bind(customer, 'price'), keyboardType: 'number', must: false, unit: '元' })}
        {buildRowTextField('案件类型', '请选择', { value: '', onTap: chooseLevel })}
        <RowWithControl title="是否加急">
          <Switch
            label="是否加急"
            isOn={customer.isUrgent}
            onChange={(isOn) => {
              // The switch is given its position through `isOn`, so without this assignment a tap
              // would not change the customer, and the next drawing would show the old position.
              customer.isUrgent = isOn
            }}
          />
        </RowWithControl>
        {buildRowLabel('委托人', '王伟')}
        {buildRowLabel2('双方于去年三月签订供货合同，对方收货后一直没有付清余款，多次催要未果，现希望通过诉讼追回。')}
      </div>
      <div className={styles.card}>
        {buildHeight60Row('我的发布', { onTap: () => {}, leftIcon: <BillIcon /> })}
        {buildHeight60Row('我的钱包', { onTap: () => {}, leftIcon: <WalletIcon />, subWidget: '￥1280.00' })}
        {buildHeight60RowTextField('律所', bind(customer, 'office'))}
        {buildHeight80Row('微信通知', { onTap: () => {}, subWidget: '已开启' })}
        {buildHeight80Row('创建时间', { subWidget: '2024-05-20' })}
        {buildHeight80RowTextField(bind(customer, 'name'))}
      </div>
      <RowCard title="提醒">
        <CardRow title="消息通知设置" onTap={() => {}} />
        <SwitchRow
          title="新客户"
          isOn={customer.isTold}
          onChange={(isOn) => {
            // Same cycle as for the switch above: the new position goes to the customer and comes
            // back as `isOn`.
            customer.isTold = isOn
          }}
        />
      </RowCard>
    </Section>
  )
})
