import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pushNamed } from '../../../core/pages/navigator'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'

const orderPath = '/appapi/humanUserOrder/addPointsOrder'

test('buys points for a custom amount, and adds them after the payment', async () => {
  await openApp('/myGoldCoin')
  await expect.element(page.getByText('1110')).toBeVisible()
  await button('立即充值  ¥0').click()
  await button('自定义充值').click()
  const amountField = page.getByPlaceholder('请输入充值金额')
  await amountField.fill('1.2.3')
  await button('立即充值  ¥0').click()
  expect(shownToasts()).toEqual(['请选择充值金额', '充值金额有误'])
  await amountField.fill('0.09')
  await button('立即充值  ¥0.09').click()
  expect(sentTo(orderPath)).toEqual([])
  await amountField.fill('4.35')
  await expect.element(page.getByText('得43点')).toBeVisible()
  answerInstead({ path: orderPath, body: envelope(null), times: 1 })
  await button('立即充值  ¥4.35').click()
  await expect.poll(shownToasts).toContain('下单失败，请稍后重试')
  await button('立即充值  ¥4.35').click()

  await button('去支付').click()
  expect(shownToasts()).toContain('请选择支付方式')
  await page.getByRole('radio', { name: '支付宝' }).click()
  await button('去支付').click()
  await button('取消支付').click()
  await expect.poll(shownToasts).toContain('支付失败')
  await button('去支付').click()
  await button('支付成功').click()
  await expect.element(page.getByText('1153')).toBeVisible()
  expect(navigator.openRouteNames).toEqual(['/myGoldCoin'])
  expect(sentTo(orderPath).at(-1)).toEqual({ pointsGoodsId: null, price: '4.35' })

  await button('点数明细').click()
  await expect.element(page.getByText('充值点数').last()).toBeVisible()
  await expect.element(page.getByText('43', { exact: true }).last()).toBeVisible()
})

test('an order of a package of points ignores an amount that was typed before', async () => {
  await openApp('/myGoldCoin', { before: () => refuseOnce('/appapi/humanUser/getInfo', '服务繁忙') })
  await expect.element(page.getByText('--')).toBeVisible()
  await button('获取失败，点击重试').click()
  await expect.element(page.getByText('1110')).toBeVisible()
  await button('自定义充值').click()
  await page.getByPlaceholder('请输入充值金额').fill('4.35')
  await button(/500点数/).click()
  await button('立即充值  ¥49.0').click()
  await expect.poll(() => sentTo(orderPath)).toEqual([{ pointsGoodsId: 2, price: null }])
})

test('a membership unlocks an assistant for members', async () => {
  await openApp('/digitalHumanIndex')
  await button(/^直播话术/).click()
  await button('立即开通').click()
  await expect.element(button('立即支付99.0元开通')).toBeVisible()
  await button(/年度会员/).click()
  await button('立即支付299.0元开通').click()
  await page.getByRole('radio', { name: '微信支付' }).click()
  await button('去支付').click()
  await button('支付成功').click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/digitalHumanIndex', '/digitalHumanVip'])
  expect(sentTo('/appapi/humanUserOrder/addHumanVipOrder')).toEqual([{ humanVipCardGoodsId: 3 }])
  navigator.back()
  await button(/^直播话术/).click()
  await expect.element(button('10点生成创作')).toBeVisible()
})

test('asks before a new order while a payment is not confirmed yet', async () => {
  await openApp('/digitalHumanVip')
  awaitedPayments.add({ area: 'studio', order: '42', number: null })
  await button(/^立即支付/).click()
  const confirmDialog = page.getByRole('dialog', { name: /确定再次下单/ })
  await confirmDialog.getByRole('button', { name: '取消' }).click()
  expect(sentTo('/appapi/humanUserOrder/addHumanVipOrder')).toEqual([])
  await button(/^立即支付/).click()
  await confirmDialog.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => sentTo('/appapi/humanUserOrder/addHumanVipOrder')).toHaveLength(1)
})

test('without packages, there is no button to pay', async () => {
  await openApp('/digitalHumanVip', { before: () => answerInstead({ path: '/appapi/vipCard/list', body: envelope([]) }) })
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  expect(button(/^立即支付/).query()).toBeNull()
})

test('shows only the payment methods that the order allows', async () => {
  const paymentTypeResVoList = [
    { enable: false, name: '微信支付', value: 1 },
    { enable: true, name: '支付宝', value: 2 },
  ]
  await openApp(null)
  void pushNamed('/huManPay', { args: { orderNo: '1', name: '100点数', price: 100, createTime: null, paymentTypeResVoList } })
  await expect.element(page.getByText('100.0元')).toBeVisible()
  expect(page.getByRole('radio').elements()).toHaveLength(1)
})
