import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'

const path = '/appapi/lawMarketOrderRecruited/add'

test('sends an offer even if the response is lost, and closes the page after the dialog about the next steps', async () => {
  await openApp('/enlist', { args: 8 })
  const price = page.getByPlaceholder('请输入价格')
  await price.fill('1.2.3')
  await button('确定').click()
  await expect.poll(shownToasts).toEqual(['报价(元)输入有误'])
  await price.fill('')
  refuseOnce(path, '请输入正确的价格')
  await button('确定').click()
  await expect.poll(shownToasts).toContain('请输入正确的价格')

  await price.fill('约 800.5 元')
  for (const fee of ['是否包含快递费用', '是否包含交通费用', '是否包含快递费用']) await page.getByRole('switch', { name: fee }).click()
  answerInstead({ path, status: 504 })
  answerInstead({ path: '/appapi/lawMarketOrder/detail', body: envelope({ id: 8, hasRecruited: true }) })
  await button('确定').click()
  await expect.element(page.getByText('报价已提交')).toBeVisible()
  navigator.back()
  await button('我知道了').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  const offer = { lawMarketOrderId: 8, isExpressFee: 0, isAdministrativeCharge: 0, priceDescription: '' }
  expect(sentTo(path)).toEqual([
    { ...offer, price: '', isCarFare: 0 },
    { ...offer, price: '800.5', isCarFare: 1 },
  ])
})

test('an offer that was taken back after a lost response can be made again', async () => {
  const { responseOverrides } = await openApp('/billIndex', { user: '苏文清' })
  const makeOffer = async () => {
    await button('应征').click()
    await page.getByPlaceholder('请输入价格').fill('800')
    await page.getByPlaceholder('请输入报价说明').fill('包含全部费用')
    await button('确定').click()
  }
  await page.getByText('买卖合同纠纷').first().click()
  await expect.element(button('应征')).toBeVisible()
  answerInstead({ path: '/appapi/lawMarketOrder/detail', status: 503 })
  answerInstead({ path, isLost: true, times: 1 })
  await makeOffer()
  await expect.poll(shownToasts).toHaveLength(1)
  responseOverrides.length = 0
  pop()
  pop()
  await page.getByText('买卖合同纠纷').first().click()
  await button('取消应征').click()
  await button('确定').click()
  await makeOffer()
  await button('我知道了').click()
  await expect.element(button('取消应征')).toBeVisible()
})
