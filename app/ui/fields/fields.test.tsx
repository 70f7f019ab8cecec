import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, onTestFinished, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { compose, insertText } from '../../../test/compose'
import { render } from '../../../test/render'
import { navigator } from '../../core/pages/navigator'
import { showInputDialog } from '../dialogs/showInputDialog'
import { buildRowTextField } from '../forms/buildRowTextField'
import { buildMaxLineTextField, buildTextField } from '../forms/buildTextField'
import { showPickerModal } from '../sheets/showPickerModal'
import { bind } from './bind'
import { Input, type InputProps } from './Input'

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

test('Enter moves to the next text field and skips selection fields, which keep the focus after a choice', async () => {
  const customer = await showForm()
  const name = page.getByPlaceholder('请输入姓名')
  await name.click()
  await expect.element(name).toHaveAttribute('enterkeyhint', 'next')
  await userEvent.keyboard('王伟{Enter}1390000{Enter}追回货款{Enter}两万元')
  expect(customer).toEqual({ name: '王伟', level: '', mobile: '1390000', wish: '追回货款\n两万元' })

  await page.getByRole('combobox', { name: '请选择级别' }).click()
  await button('确认').click()
  await expect.element(page.getByRole('combobox', { name: '请选择级别' })).toHaveValue('A')
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByLabelText('手机号')).toHaveFocus()
})

test('a long choice takes up to two lines, also while its field has the focus', async () => {
  const customer = await showForm()
  const field = page.getByRole('combobox', { name: '请选择级别' })
  const height = () => field.element().closest('label')!.clientHeight
  const oneLineHeight = height()
  customer.level = '内蒙古自治区呼伦贝尔市莫力达瓦达斡尔族自治旗尼尔基镇'
  await expect.poll(height).toBeGreaterThan(oneLineHeight)
  const twoLinesHeight = height()
  ;(field.element() as HTMLElement).focus()
  customer.level = customer.level.repeat(3)
  await expect.element(field).toHaveValue(customer.level)
  expect(height()).toBe(twoLinesHeight)
})

/** Draws a single field. `model` is the object that it edits. */
function drawField(options: Partial<InputProps>) {
  const model = observable({ text: '' })
  const Field = observer(() => (
    <div role="dialog">
      <Input {...bind(model, 'text')} {...options} />
      <button type="button">确定</button>
    </div>
  ))
  render(<Field />)
  return { model, field: page.getByRole(options.keyboardType === 'search' ? 'searchbox' : 'textbox') }
}

const money: Partial<InputProps> = { keyboardType: 'number', allowed: /[\d.]/ }
const phone: Partial<InputProps> = { keyboardType: 'phone', allowed: /\d/ }
const mobile = '13800000001'

test.each([
  ['a Chinese full stop in a number', money, '12。5', '12.5'],
  ['full-width digits', money, '１２．５元', '12.5'],
  ['a phone number from the address book', phone, '\u202d+86 138-0000-0001\u202c', mobile],
  ['a phone number with its country code in brackets', phone, '（+86）138 0000 0001', mobile],
  ['a phone number in a field without `allowed`', { keyboardType: 'phone' }, '0086 138 0000 0001', mobile],
  ['a number that begins like a country code', phone, '0086', '0086'],
  ['a phone number as an account', { keyboardType: 'account' }, '+86 138 0000 0001', mobile],
  ['an e-mail address as an account', { keyboardType: 'account' }, 'ｌｉｎ@163。com', 'lin@163.com'],
  ['a copied code', { keyboardType: 'code' }, '　ＱＬ8 １２\u200b３x ', 'QL8123x'],
  ['a user name as an account', { keyboardType: 'account' }, 'wang-wei 86', 'wang-wei 86'],
  ['a full-width e-mail address', { keyboardType: 'email' }, 'ｗａｎｇ＠ａ。cn ', 'wang@a.cn'],
  ['spaces around a search text', { keyboardType: 'search' }, ' 王 伟　', '王 伟'],
  ['spaces around any other text', {}, ' 12 ', ' 12 '],
] as const)('a field corrects %s only if its keyboard type requires it', async (_, options, typed, expected) => {
  const { model, field } = drawField(options)
  await field.click()
  await insertText(typed)
  await button('确定').click()
  expect(model.text).toBe(expected)
  await expect.element(field).toHaveValue(expected)
  await field.clear()
  await userEvent.type(field, typed)
  await button('确定').click()
  expect(model.text).toBe(expected)
})

test.each([
  ['a letter in a number', phone, 'x'],
  ['a line break in an address', { allowed: /./, maxLines: 4 }, '{Enter}'],
])('refusing %s keeps the position of the cursor', async (_, options, refusedKey) => {
  const { model, field } = drawField(options)
  await userEvent.type(field, `1234{ArrowLeft}{ArrowLeft}${refusedKey}56`)
  expect(model.text).toBe('125634')
})

test('while a word is being composed, its letters are neither removed nor searched for', async () => {
  const { model, field } = drawField({ keyboardType: 'search', allowed: /[^a-z]/ })
  await userEvent.type(field, '王')
  await compose('w')
  await compose('wei')
  await expect.element(field).toHaveValue('王wei')
  expect(model.text).toBe('王')
  await insertText('伟')
  await expect.element(field).toHaveValue('王伟')
  expect(model.text).toBe('王伟')
  await compose('w')
  model.text = ''
  await expect.element(field).toHaveValue('')
})

test.each(['6.8万', '6.8 万', '6万8千', '6.8w'])('keeps an amount with a unit as it was typed: %s', async (dictated) => {
  const { model, field } = drawField(money)
  await field.click()
  for (const part of dictated.split(' ')) {
    await compose(part)
    await insertText(part)
  }
  await expect.element(field).toHaveValue(dictated.replace(' ', ''))
  expect(model.text).toBe(dictated.replace(' ', ''))
})

test('a digit that is deleted while being composed stays deleted', async () => {
  const { model, field } = drawField(phone)
  await field.click()
  await insertText('13')
  await compose('8')
  await userEvent.keyboard('{Backspace}')
  await expect.element(field).toHaveValue('13')
  expect(model.text).toBe('13')
})

test('searches for dictated text while it is still being composed', async () => {
  const { model, field } = drawField({ keyboardType: 'search' })
  await field.click()
  for (const [composed, searchedFor] of [
    ['王伟', '王伟'],
    ['王伟h', '王伟'],
    ['王伟', '王伟'],
    ['王伟华', '王伟华'],
  ]) {
    await compose(composed!)
    await expect.element(field).toHaveValue(composed)
    expect(model.text).toBe(searchedFor)
  }
})

test('stores a phone number while it is being composed, and normalizes it when the composition ends', async () => {
  const { model } = drawField({ keyboardType: 'account' })
  await page.getByRole('textbox').click()
  await compose('+86 138')
  await expect.poll(() => model.text).toBe('+86 138')
  await insertText('+86 138 0000 0001')
  await expect.poll(() => model.text).toBe(mobile)
})

test('Escape closes a dialog even after Enter in its field, but not while a word is being composed', async () => {
  await openApp('/searchCustomers')
  const form = observable({ remark: '' })
  void showInputDialog(bind(form, 'remark'), { hintText: '请输入备注', cancelText: '取消', sureText: '确定', onSure: () => true })
  const field = page.getByPlaceholder('请输入备注')
  await expect.element(field).toHaveFocus()
  for (const key of ['Enter', 'Escape'])
    field.element().dispatchEvent(new KeyboardEvent('keydown', { key, keyCode: 229, bubbles: true, cancelable: true }))
  await expect.element(field).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(field).not.toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(field).not.toBeInTheDocument()
})

test('the focused field stays visible when the keyboard takes half of the screen', async () => {
  await showForm()
  const field = page.getByPlaceholder('请填写用户诉求')
  await field.click()
  await page.viewport(375, 400)
  onTestFinished(() => page.viewport(375, 812))
  const bottomOf = (locator: typeof field) => locator.element().getBoundingClientRect().bottom
  await expect.poll(() => bottomOf(field)).toBeLessThan(400)

  const nameField = page.getByPlaceholder('请输入姓名')
  nameField.element().closest('main')!.scrollTop += bottomOf(nameField) - 398
  await nameField.click()
  await expect.poll(() => bottomOf(nameField)).toBeLessThan(350)
})
