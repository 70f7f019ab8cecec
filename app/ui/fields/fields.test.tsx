import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, onTestFinished, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { buildRowTextField } from '../forms/buildRowTextField'
import { buildMaxLineTextField, buildTextField } from '../forms/buildTextField'
import { showPickerModal } from '../sheets/showPickerModal'
import { bind } from './bind'

async function showForm() {
  await openApp('/searchCustomers')
  const customer = observable({ name: '', level: '', mobile: null as string | null, wish: '' })
  const chooseLevel = async () => {
    customer.level = (await showPickerModal([{ categoryName: 'A' }]))?.categoryName ?? ''
  }
  const Form = observer(() => (
    <main style={{ height: '100%', overflow: 'auto', background: 'white' }}>
      <div style={{ height: 500 }} />
      {buildTextField('请输入姓名', bind(customer, 'name'))}
      {buildTextField('请选择级别', { value: customer.level, onTap: chooseLevel })}
      {buildRowTextField('手机号', '请输入手机号', { ...bind(customer, 'mobile'), allowed: /\d/ })}
      {buildMaxLineTextField(bind(customer, 'wish'))}
    </main>
  ))
  navigator.show(<Form />)
  await expect.element(page.getByPlaceholder('请输入姓名')).toBeVisible()
  return customer
}

test('the keyboard goes from field to field, past what is only chosen, and on from there after a choice', async () => {
  const customer = await showForm()
  const name = page.getByPlaceholder('请输入姓名')
  await name.click()
  await expect.element(name).toHaveAttribute('enterkeyhint', 'next')
  await userEvent.keyboard('王伟{Enter}1390000{Enter}追回货款{Enter}两万元')
  expect(customer).toEqual({ name: '王伟', level: '', mobile: '1390000', wish: '追回货款\n两万元' })

  await page.getByPlaceholder('请选择级别').click()
  await button('确认').click()
  await expect.element(page.getByPlaceholder('请选择级别')).toHaveValue('A')
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByLabelText('手机号')).toHaveFocus()
})

test('a long choice goes on in a second line, also while its field has the focus, and no further', async () => {
  const customer = await showForm()
  const field = page.getByPlaceholder('请选择级别')
  const height = () => field.element().closest('label')!.clientHeight
  const oneLine = height()
  customer.level = '内蒙古自治区呼伦贝尔市莫力达瓦达斡尔族自治旗尼尔基镇'
  await expect.poll(height).toBeGreaterThan(oneLine)
  const twoLines = height()
  ;(field.element() as HTMLElement).focus()
  customer.level = customer.level.repeat(3)
  await expect.element(field).toHaveValue(customer.level)
  expect(height()).toBe(twoLines)
})

test('a word that is still being composed is not filtered letter by letter', async () => {
  const customer = await showForm()
  const field = page.getByLabelText('手机号').element() as HTMLInputElement
  const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!
  const compose = (text: string, type = 'input') => {
    setValue.call(field, text)
    field.dispatchEvent(new InputEvent(type, { bubbles: true, isComposing: true }))
  }
  compose('13y')
  compose('13yi')
  expect(field.value).toBe('13yi')
  setValue.call(field, '13一5')
  field.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }))
  await expect.element(page.getByLabelText('手机号')).toHaveValue('135')
  expect(customer.mobile).toBe('135')
})

test('the field stays in sight when the keyboard takes half of the screen', async () => {
  await showForm()
  const field = page.getByPlaceholder('请填写用户诉求')
  await field.click()
  await page.viewport(375, 400)
  onTestFinished(() => page.viewport(375, 812))
  const bottomOf = (one: typeof field) => one.element().getBoundingClientRect().bottom
  await expect.poll(() => bottomOf(field)).toBeLessThan(400)

  const other = page.getByPlaceholder('请输入姓名')
  other.element().closest('main')!.scrollTop += bottomOf(other) - 398
  await other.click()
  await expect.poll(() => bottomOf(other)).toBeLessThan(350)
})
