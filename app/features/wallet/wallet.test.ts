import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { swipe } from '../../../test/touch'
import { navigator, pop } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'

const infoPath = '/appapi/userWithdraw/getWithdrawInfo'
const savePath = '/appapi/userWithdraw/saveWithdrawAccount'

async function addWechatCode() {
  const path = '/temp/code.svg'
  const code = new Blob(['<svg xmlns="http://www.w3.org/2000/svg" width="30" height="30"></svg>'], { type: 'image/svg+xml' })
  await files.write(path, code)
  const picked = { path, name: 'code.svg', size: code.size, mime: code.type, kind: 'image' } as const
  vi.spyOn(ImagePickerManager, 'selectSinglePhotoType').mockResolvedValue(picked)
  await page.getByText('点击添加微信收款码').click()
  await expect.element(page.getByRole('img', { name: '微信收款码' })).toBeInTheDocument()
}

test('a withdrawal sends the confirmed amount and updates the wallet, even if the response is lost', async () => {
  const { people } = await openApp('/myWallet', { user: '苏文清', args: '1.0' })
  const initialBalance = people.users[3]!.usableMoney
  await button('立即提现').click()
  await expect.element(page.getByText('服务费6%，最低提现10元，最高提现5000元')).toBeVisible()
  await button('支付宝').click()
  await page.getByPlaceholder('请输入提现金额').fill('9.99')
  await button('立即提现').last().click()
  await expect.poll(shownToasts).toEqual(['提现金额不能少于10元'])
  await page.getByPlaceholder('请输入提现金额').fill('500.8')
  await button('立即提现').last().click()
  const question = page.getByRole('dialog', { name: '提现申请提示' })
  for (const line of ['姓名：苏文清', '提现金额：500.8', '提现手续费：30.04元', '收款账号：13800000004'])
    await expect.element(question.getByText(line)).toBeVisible()
  answerInstead({ path: '/appapi/userWithdraw/add', status: 500, times: 1 })
  await button('确定').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  expect(navigator.openRouteNames).toEqual(['/myWallet', '/withdrawal'])
  answerInstead({ path: '/appapi/userWithdraw/add', isLost: true, times: 1 })
  await button('立即提现').last().click()
  await button('确定').click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/myWallet'])
  const expectedParams = { withdrawType: 2, withdrawAmount: '500.8' }
  expect(sentTo('/appapi/userWithdraw/add')).toEqual([expectedParams, expectedParams])
  await expect.element(page.getByText(String(Math.round((initialBalance - 500.8) * 100) / 100))).toBeVisible()
  await page.getByRole('tab', { name: '提现记录' }).click()
  await expect.element(page.getByText('+500.8')).toBeVisible()
})

test('withdrawals are refused and no limits are shown if the limits failed to load', async () => {
  await openApp('/withdrawal', { user: '苏文清', before: () => refuseOnce(infoPath, '系统繁忙') })
  await expect.element(page.getByText('系统繁忙，点击重试')).toBeVisible()
  await expect.element(page.getByText('服务费--，最低提现--元，最高提现--元')).toBeVisible()
  answerInstead({ path: infoPath, body: envelope(null) })
  await button('立即提现').click()
  await expect.poll(shownToasts).toContain('提现信息获取失败，请稍后重试')
})

test('the confirmation shows the current account, and the old balance disappears if the new one fails to load', async () => {
  const account = { balance: 800, withdrawMaxAmount: 5000, alipayName: '苏文清' }
  const respondWithAccount = (alipayLogon: string) => answerInstead({ path: infoPath, body: envelope({ ...account, alipayLogon }) })
  await openApp('/myWallet', { user: '苏文清', args: '900.0', before: () => respondWithAccount('13800000004') })
  const respond = answerLater({ path: infoPath, times: 1 })
  await swipe({ x: 180, y: 300 }, { x: 180, y: 500 })
  await expect.poll(() => sentTo(infoPath)).toHaveLength(1)
  await expect.element(page.getByText('900.0')).toBeVisible()
  await respond()
  await button('立即提现').click()
  pop()
  await expect.element(page.getByText('800.0')).toBeVisible()
  await button('立即提现').click()
  await button('支付宝').click()
  await page.getByPlaceholder('请输入提现金额').fill('100')
  refuseOnce(infoPath, '系统繁忙')
  await button('立即提现').last().click()
  await expect.poll(shownToasts).toEqual(['提现信息获取失败，请稍后重试'])
  respondWithAccount('13900000004')
  await button('立即提现').last().click()
  await expect.element(page.getByText('收款账号：13900000004')).toBeVisible()
  refuseOnce(infoPath, '系统繁忙')
  await button('确定').click()
  const retryLink = page.getByText('系统繁忙，点击重试')
  await expect.element(retryLink).toBeVisible()
  answerLater({ path: infoPath })
  await retryLink.click()
  await expect.element(retryLink).not.toBeInTheDocument()
  await expect.element(page.getByText('--')).toBeVisible()
})

test('an incomplete account is not saved, and changes on the other tab are shown before they are saved', async () => {
  await openApp('/withdrawalAccount', { user: '周志强' })
  await button('绑定账户').click()
  await expect.element(page.getByPlaceholder('请输入支付宝收款人姓名')).toBeInvalid()
  await page.getByPlaceholder('请输入支付宝收款人姓名').fill('周志强')
  await button('绑定账户').click()
  await expect.element(page.getByPlaceholder('请输入要绑定的支付宝账号')).toBeInvalid()
  await page.getByRole('tab', { name: '微信' }).click()
  await button('绑定账户').click()
  await expect.poll(shownToasts).toEqual(['请输入支付宝收款人姓名', '请输入要绑定的支付宝账号', '请添加微信收款码'])
  await addWechatCode()
  await page.getByRole('tab', { name: '支付宝' }).click()
  await page.getByPlaceholder('请输入要绑定的支付宝账号').fill('13900000004')
  await button('绑定账户').click()
  await expect.element(page.getByRole('img', { name: '微信收款码' })).toBeVisible()
  expect(sentTo(savePath)).toEqual([])
  await page.getByRole('tab', { name: '支付宝' }).click()
  for (const hint of ['请输入支付宝收款人姓名', '请输入要绑定的支付宝账号']) await page.getByPlaceholder(hint).fill('')
  await page.getByRole('tab', { name: '微信' }).click()
  await button('绑定账户').click()
  await expect.poll(() => sentTo(savePath)).toHaveLength(1)
})

test('an account can’t be saved until the existing one has loaded', async () => {
  await openApp('/withdrawalAccount', {
    user: '苏文清',
    before: () => answerInstead({ path: infoPath, body: envelope(null, 500, '系统繁忙'), times: 1 }),
  })
  await expect.poll(shownToasts).toEqual(['系统繁忙'])
  await expect.element(button('绑定账户')).not.toBeInTheDocument()
  await page.getByText('点击重试').click()
  await expect.element(button('修改账户')).toBeVisible()
})

test('the accounts on both tabs are saved together, even if the response is lost', async () => {
  await openApp('/withdrawalAccount', { user: '苏文清', args: 2 })
  await addWechatCode()
  await page.getByRole('tab', { name: '支付宝' }).click()
  const account = page.getByPlaceholder('请输入要绑定的支付宝账号')
  await account.fill('139')
  await page.getByRole('tab', { name: '微信' }).click()
  await button('修改账户').click()
  await expect.element(account).toHaveValue('139')
  expect(sentTo(savePath)).toEqual([])
  answerInstead({ path: savePath, status: 502, times: 1 })
  await button('修改账户').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  await account.fill('138')
  await page.getByRole('tab', { name: '微信' }).click()
  await button('修改账户').click()
  await expect.element(account).toHaveValue('138')
  await account.fill('13900000004')
  const send = vi.spyOn(http, 'send')
  answerInstead({ path: savePath, isLost: true, times: 1 })
  await button('修改账户').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  const formData = send.mock.calls.find(([{ url }]) => url.endsWith('saveWithdrawAccount'))![0].body as FormData
  expect(Object.fromEntries(formData)).toEqual({ alipayAccount: '13900000004', alipayName: '苏文清', wechatPaymentCode: expect.any(File) })
})

test('an account that was saved but fails to load is not shown as missing', async () => {
  await openApp('/withdrawal', { user: '苏文清' })
  await button('支付宝').click()
  await button(/修改账号/).click()
  answerInstead({ path: infoPath, body: envelope(null, 500, '服务繁忙') })
  pop(true)
  await expect.element(page.getByText('服务繁忙，点击重试')).toBeVisible()
  expect(page.getByText(/立即绑定|修改账号/).query()).toBeNull()
})
