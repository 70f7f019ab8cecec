import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, sentTo } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pop } from '../../../core/pages/navigator'

const path = '/appapi/userVipFollow/list'
const unfilteredParams = {
  pageNum: 1,
  pageSize: 10,
  mobile: '',
  nickname: '',
  saleNickName: '',
  vipType: null,
  isContractConfirm: null,
  businessDivisionTypes: [],
  productLineTypes: [],
  userType: null,
}

test('shows the memberships of each user, with their end dates', async () => {
  const memberships = [
    { productLineType: 2, vipType: 1, endDate: '2024-03-05', residueVipDay: 0, saleNickName: '陈雨晴', isContractConfirm: 1 },
    { productLineType: 2, vipType: 3, endDate: '2099-03-05', residueVipDay: 30 },
    { productLineType: 99, vipType: 99, endDate: '' },
  ]
  const body = envelope({ hasNext: false, records: [{ userId: 1, nickname: '王芳', userType: '2', userVipList: memberships }] })
  await openApp('/dealList', { before: () => answerInstead({ path, body }) })
  await expect.element(page.getByText('用户类型：企业用户')).toBeVisible()
  await expect.element(page.getByText('企业法律顾问-体验版(2024-03-05到期)')).toBeVisible()
  const colourOf = (text: string) => getComputedStyle(page.getByText(text, { exact: true }).element()).color
  const [red, grey] = ['rgb(245, 70, 70)', 'rgb(112, 117, 137)']
  expect(['(2024-03-05到期)', '(2099-03-05到期)', '(未启用)'].map(colourOf)).toEqual([red, grey, grey])
  expect(
    page
      .getByText(/确认合同/)
      .elements()
      .map((line) => line.textContent),
  ).toEqual(['是否确认合同：是', '是否确认合同：否', '是否确认合同：否'])
  expect(page.getByText('-(未启用)').elements()).toHaveLength(1)
})

test('shows the names of memberships once they can be loaded', async () => {
  await openApp('/dealList', {
    before: () => {
      for (const path of ['/appapi/agentClient/returnType', '/appapi/dict/type/list']) refuseOnce(path, '服务繁忙')
    },
  })
  await expect.element(page.getByText(/^-\(/).first()).toBeVisible()
  window.dispatchEvent(new Event('online'))
  await expect.element(page.getByText(/^个人法律顾问-.+版\(/).first()).toBeVisible()
  await expect.element(page.getByText(/^-\(/)).not.toBeInTheDocument()
})

test('filters users by all fields of the drawer', async () => {
  await openApp('/dealList')
  await expect.poll(() => sentTo(path)).toEqual([unfilteredParams])
  const filter = button('筛选')
  await filter.click()
  await page.getByPlaceholder('请输入业务员姓名').fill('陈雨晴')
  await page.getByRole('radio', { name: '否' }).click()
  for (const hint of ['请选择用户类别', '请选择会员类型', '结束时间']) {
    await page.getByPlaceholder(hint).click()
    await button('确认').click()
  }
  const businessTypes = page.getByPlaceholder('请选择业务类型')
  await businessTypes.click()
  await page.getByRole('checkbox', { name: '诉讼服务' }).click()
  await page.getByRole('checkbox', { name: '欠款催收' }).click()
  await button('确定').click()
  await expect.element(businessTypes).toHaveValue('诉讼服务、诉讼服务-欠款催收')

  await businessTypes.click()
  await page.getByRole('checkbox', { name: '法律顾问', exact: true }).click()
  pop()
  await expect.element(page.getByRole('checkbox')).not.toBeInTheDocument()
  await button('搜索').click()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  expect(sentTo(path)[1]).toEqual({
    ...unfilteredParams,
    saleNickName: '陈雨晴',
    isContractConfirm: '0',
    userType: '1',
    vipType: '1',
    businessDivisionTypes: ['2'],
    productLineTypes: ['4'],
    vipEndTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
  })

  await filter.click()
  await button('重置').click()
  await expect.poll(() => sentTo(path).at(-1)).toEqual(unfilteredParams)
})
