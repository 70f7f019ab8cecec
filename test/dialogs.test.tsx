import { observable } from 'mobx'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { AgreePrivacy } from '../app/core/events'
import { navigator, pushNamed } from '../app/core/pages/navigator'
import { showSelectDialogNew2 } from '../app/features/chat/chatPage/showSelectDialogNew2'
import { showSingChatDialog } from '../app/features/chat/shared/showSingChatDialog'
import { showSendMail } from '../app/features/legalWork/workOrders/showSendMail'
import { showFirstAgreeDialogHighLight } from '../app/features/login/showFirstAgreeDialogHighLight'
import { showImOffLineDialog } from '../app/features/login/showImOffLineDialog'
import { showBillMoneyDialog } from '../app/features/market/applicants/showBillMoneyDialog'
import { showDeleteAccountDialog } from '../app/features/mine/settings/showDeleteAccountDialog'
import { showConfirmSureDialog2 } from '../app/features/resources/downloads/showConfirmSureDialog2'
import { showConfigurationTaskDialog } from '../app/features/statistics/reports/departments/showConfigurationTaskDialog'
import { showEditRemarkDialog } from '../app/features/statistics/reports/departments/showEditRemarkDialog'
import { showCustomerServiceWechatDialog } from '../app/features/studio/mine/head/showCustomerServiceWechatDialog'
import { showEditFigureNameDialog } from '../app/features/studio/mine/works/showEditFigureNameDialog'
import { showTimeLineDialog } from '../app/features/timeLine/share/showTimeLineDialog'
import { SingleChatUserEntity } from '../app/records/user'
import { showBillSureDialog } from '../app/ui/dialogs/showBillSureDialog'
import { showSelectDialogHighLight } from '../app/ui/dialogs/showSelectDialogHighLight'
import { showSelectDialogNew } from '../app/ui/dialogs/showSelectDialogNew'
import { showSureDialogNew } from '../app/ui/dialogs/showSureDialogNew'
import { bind } from '../app/ui/fields/bind'
import { openApp } from './app'
import { button } from './button'

const dialog = page.getByRole('dialog')
const tap = (name: string) => button(name).click()
const typed = observable({ text: '' })
const text = bind(typed, 'text')
const nothing = () => {}

const closingCases: [name: string, show: () => unknown, byBackKey: boolean, byTapBeside: boolean, byTapOnCard: boolean][] = [
  ['showSelectDialogNew', () => showSelectDialogNew('确定吗？'), true, false, false],
  ['showSelectDialogHighLight', () => showSelectDialogHighLight(), true, false, false],
  ['showSingChatDialog', () => showSingChatDialog(null), true, false, false],
  ['showSelectDialogNew2', () => showSelectDialogNew2(), true, false, false],
  ['showEditFigureNameDialog', () => showEditFigureNameDialog(text), true, false, false],
  ['showConfigurationTaskDialog', () => showConfigurationTaskDialog(null, { sales: text, taskYears: text }, nothing), true, false, false],
  ['showEditRemarkDialog', () => showEditRemarkDialog(text, nothing), true, false, false],
  ['showBillMoneyDialog', () => showBillMoneyDialog(text, nothing), true, true, false],
  ['showDeleteAccountDialog', () => showDeleteAccountDialog(text), true, true, false],
  ['showSendMail', () => showSendMail(text, nothing), true, true, false],
  ['showSureDialogNew', () => showSureDialogNew('已下线'), false, false, false],
  ['showConfirmSureDialog2', () => showConfirmSureDialog2('全部删除'), false, false, false],
  ['showImOffLineDialog', () => showImOffLineDialog(), false, false, false],
  ['showTimeLineDialog', () => showTimeLineDialog(nothing), false, false, false],
  ['showFirstAgreeDialogHighLight', () => showFirstAgreeDialogHighLight(), false, false, false],
  ['showBillSureDialog', () => showBillSureDialog('已提交', '提示'), false, false, false],
  ['showBillSureDialog without a button', () => showBillSureDialog('请确认', '提示', { bottomBtn: false }), false, true, true],
  ['showCustomerServiceWechatDialog', () => showCustomerServiceWechatDialog(''), false, true, true],
]

test('each dialog closes only in the ways that it allows', async () => {
  await openApp('/searchCustomers')
  const closingActions = {
    byBackKey: () => navigator.back(),
    byTapBeside: () => dialog.element().parentElement!.click(),
    byTapOnCard: () => (dialog.element() as HTMLElement).click(),
  }
  const observedCases: typeof closingCases = []
  for (const [name, show] of closingCases) {
    const outcomes: boolean[] = []
    for (const tryToClose of Object.values(closingActions)) {
      show()
      await expect.element(dialog).toBeInTheDocument()
      tryToClose()
      outcomes.push(navigator.routes.length === 1)
      if (navigator.routes.length > 1) navigator.close(navigator.routes.at(-1)!)
      await expect.element(dialog).not.toBeInTheDocument()
    }
    observedCases.push([name, show, ...(outcomes as [boolean, boolean, boolean])])
  }
  expect(observedCases).toEqual(closingCases)
})

test('a button closes only its own dialog, even if it is clicked twice', async () => {
  await openApp('/searchCustomers')
  const firstAnswer = showSelectDialogNew('删除吗？', { sureText: '删除' })
  const secondAnswer = showSureDialogNew('有新版本')
  const closeBanner = vi.fn()
  navigator.banner = { view: null, close: closeBanner }

  await expect.element(page.getByText('有新版本')).toBeVisible()
  const buttons = [...document.querySelectorAll<HTMLButtonElement>('[role=dialog] button')]
  const deleteButton = buttons.find(({ textContent }) => textContent === '删除')!
  deleteButton.click()
  deleteButton.click()
  expect(await firstAnswer).toBe(true)
  expect(closeBanner).not.toHaveBeenCalled()
  await expect.element(page.getByText('有新版本')).toBeVisible()

  navigator.banner = null
  await tap('确定')
  await secondAnswer
  await expect.element(page.getByRole('heading', { name: '查询客户' })).toBeVisible()
})

test('the dialog to delete the account accepts any phone number, because only the back end can check it', async () => {
  await openApp('/searchCustomers')
  typed.text = ''
  const answer = showDeleteAccountDialog(text)
  await tap('确定注销')
  await expect.element(page.getByText('请输入正确的手机号')).toBeVisible()
  await page.getByPlaceholder('请输入当前登录手机号').fill('13800000003')
  await tap('确定注销')
  expect(await answer).toBe(true)
})

test('a dialog sends its input once, and stays open for corrections if that fails', async () => {
  await openApp('/searchCustomers')
  typed.text = ''
  const responses = [Promise.withResolvers<boolean>(), Promise.withResolvers<boolean>()]
  const pay = vi.fn(() => responses[pay.mock.calls.length - 1]!.promise)
  const paid = showBillMoneyDialog(text, pay)
  const field = page.getByPlaceholder('请输入价钱（元）')
  await userEvent.type(field, '1a2.5.元')
  expect(typed.text).toBe('12.5.')

  const confirm = button('确认支付')
  await confirm.click()
  await confirm.click()
  expect(pay).toHaveBeenCalledTimes(1)
  const canTakeFocus = () => {
    ;(field.element() as HTMLElement).focus()
    return document.activeElement === field.element()
  }
  expect(canTakeFocus()).toBe(false)
  responses[0]!.resolve(false)
  await expect.element(confirm).not.toHaveAttribute('aria-busy')
  await expect.element(field).toHaveValue('12.5.')
  expect(canTakeFocus()).toBe(true)

  await confirm.click()
  responses[1]!.resolve(true)
  expect(await paid).toBe(true)
  await expect.element(dialog).not.toBeInTheDocument()
})

test('a long nickname does not hide the phone number', async () => {
  await openApp('/searchCustomers')
  void showSingChatDialog(SingleChatUserEntity.create({ nickName: '上海浦东法律服务顾问'.repeat(4), mobile: '13800000001' }))
  const number = page.getByText('(13800000001)')
  await expect.element(number).toBeVisible()
  expect(number.element().getBoundingClientRect().right).toBeLessThan(dialog.element().getBoundingClientRect().right)
})

test('refusing the privacy terms closes the page, and accepting them fires an event', async () => {
  await openApp('/searchCustomers')
  void pushNamed('/advertisement')
  const onAgreed = vi.fn()
  const stopListening = AgreePrivacy.on(onAgreed)

  const refused = showFirstAgreeDialogHighLight()
  await tap('仍不同意')
  expect(await refused).toBe(false)
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])
  expect(onAgreed).not.toHaveBeenCalled()

  const openPolicy = vi.fn()
  const accepted = showFirstAgreeDialogHighLight(openPolicy)
  await tap('《隐私政策》')
  expect(openPolicy).toHaveBeenCalledOnce()
  await tap('同意并继续使用')
  expect(await accepted).toBe(true)
  await expect.poll(() => onAgreed).toHaveBeenCalledWith('agree')
  stopListening()
})
