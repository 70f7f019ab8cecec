import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { swipe } from '../../../../test/touch'
import { navigator, pop } from '../../../core/pages/navigator'
import { LawMarketOrderPush } from '../../../services/push/GeTuiTools'

const rejectPath = '/appapi/lawMarketOrderRecruited/eliminateLaw'
const resultPath = '/appapi/lawMarketOrder/getPaymentResult'

/** Opens one of the user's orders, and then its first applicant. */
async function openApplicant() {
  await openApp('/applyForList', { user: '周志强' })
  await page.getByRole('tab', { name: '应征中' }).click()
  await page.getByRole('tabpanel', { name: '应征中' }).getByRole('button').first().click()
  await page.getByText('人应征').click()
  await page.getByText('已应征，报价').first().click()
}

async function pay(amount: string, outcome: string) {
  await page.getByPlaceholder('请输入价钱（元）').fill(amount)
  await button('确认支付').click()
  await button('微信').click()
  await button(outcome).click()
}

test('paying hires the lawyer and returns to the order, and a cancelled payment can be retried', async () => {
  await openApplicant()
  await button('确认选聘，付款到平台').click()
  await expect.element(page.getByText(/^选聘律师：./)).toBeVisible()
  await page.getByPlaceholder('请输入价钱（元）').fill('8.5.0')
  await button('确认支付').click()
  await expect.poll(shownToasts).toEqual(['请输入正确的金额'])
  await pay('500', '取消支付')
  await expect.poll(shownToasts).toContain('支付失败')
  await expect.element(button('确认支付')).toBeVisible()

  await pay('500.5', '支付成功')
  await expect.poll(() => navigator.openRouteNames).toEqual(['/applyForList', '/billOrderDetail'])
  await expect.element(button('确认完成')).toBeVisible()
  expect(sentTo('/appapi/lawMarketOrder/payOrder')).toMatchObject([{ payAmount: '500' }, { payAmount: '500.5', paymentType: 1 }])
})

test('an order with an unconfirmed payment can’t be paid again', async () => {
  await openApplicant()
  answerInstead({ path: resultPath, status: 500 })
  await button('确认选聘，付款到平台').click()
  await pay('500', '支付成功')
  await expect.element(button('结果确认中')).toBeDisabled()
  await button('再等等').click()
  await expect.element(button('支付结果确认中')).toBeDisabled()
  answerInstead({ path: resultPath, body: envelope(true) })
  await expect.poll(() => navigator.openRouteNames).toEqual(['/applyForList', '/billOrderDetail'])
})

test('an order with an unconfirmed payment can’t be revoked, and is refreshed once the payment is confirmed', async () => {
  await openApplicant()
  answerInstead({ path: resultPath, status: 500 })
  await button('确认选聘，付款到平台').click()
  await pay('500', '取消支付')
  await button('再等等').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  pop()
  await button('不满意？更换全部律师').click()
  await expect.poll(shownToasts).toContain('支付结果确认中，请稍候')
  pop()
  await button('撤单').click()
  answerInstead({ path: '/appapi/lawMarketOrder/detail', body: envelope({ id: 1, isSelf: true, orderStatus: 1 }) })
  answerInstead({ path: resultPath, body: envelope(true) })
  await expect.element(button('确认完成')).toBeVisible()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

function stubApplicants(...names: string[]) {
  const rows = names.map((nickname, id) => ({ id, nickname }))
  answerInstead({ path: '/appapi/lawMarketOrderRecruited/getList/8', body: envelope(rows) })
}

test('shows new applicants at once, and rejects all of them despite a lost response', async () => {
  await openApp(null)
  stubApplicants('甲', '乙', '丙', '丁')
  await openPage('/enlistLawyerList', 8)
  await expect.element(page.getByText('丁')).toBeVisible()
  stubApplicants('甲', '乙', '丙', '丁', '戊')
  LawMarketOrderPush.fire({ orderId: '8' })
  await expect.element(page.getByText('戊')).toBeVisible()
  await button('不满意？更换全部律师').click()
  await expect.element(page.getByText('确定更换全部律师：甲、乙、丙、丁、戊')).toBeVisible()
  stubApplicants('甲', '乙', '丙', '丁', '戊', '己')
  LawMarketOrderPush.fire({ orderId: '8' })
  await expect.element(page.getByText('己')).toBeInTheDocument()
  await button('确定').click()
  await expect.element(page.getByText('确定更换全部律师：甲、乙、丙、丁、戊、己')).toBeVisible()
  stubApplicants()
  answerInstead({ path: rejectPath, status: 504 })
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['操作成功'])
})

test('rejects a single applicant, but none if the applicant has no id', async () => {
  await openApp(null)
  const rows = [
    { id: null, nickname: '甲' },
    { id: 1, nickname: '乙' },
  ]
  answerInstead({ path: '/appapi/lawMarketOrderRecruited/getList/8', body: envelope(rows) })
  await openPage('/enlistLawyerList', 8)
  for (const [index, { nickname }] of rows.entries()) {
    await expect.element(page.getByText(nickname)).toBeVisible()
    const { y } = page.getByText(nickname).element().getBoundingClientRect()
    await swipe({ x: 300, y }, { x: 120, y })
    await button('更换律师').nth(index).click()
  }
  await expect.element(page.getByText('确定更换律师：乙')).toBeVisible()
  await button('确定').click()
  await expect.poll(() => sentTo(rejectPath)).toEqual([{ id: 1, lawMarketOrderId: 8 }])
  expect(shownToasts()).toContain('应征信息有误，无法更换')
})

test('a refund is requested with the id of the order, not of the offer', async () => {
  const lawyer = { id: 81, lawMarketOrderId: 8, recruitedStatus: 3 }
  await openApp(null)
  answerInstead({ path: '/appapi/lawMarketOrderRecruited/getLawDetails/81', body: envelope(lawyer) })
  await openPage('/enlistLawyer', 81)
  await button('申请退款').click()
  await expect.poll(() => navigator.topPage).toMatchObject({ name: '/billRefund', args: 8 })
})
