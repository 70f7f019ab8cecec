import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, queriesTo } from '../../../../test/app'

const path = '/appapi/billLading/list'
const bill = (nickname: string, values: object) => ({ id: nickname.length, nickname, createTime: '2024-03-05 09:07:03', ...values })
const panel = (name: string) => page.getByRole('tabpanel', { name })

test('lists the submitted sales by review state', async () => {
  await openApp('/billList', {
    before: () =>
      answerInstead({ path, body: envelope({ rows: [bill('正合公司', { userType: '3', remark: '加急' })], total: 1 }), times: 1 }),
  })
  await expect.element(panel('待审核').getByText('备注：加急')).toBeVisible()
  await expect.element(panel('待审核').getByText('企业')).toBeVisible()

  answerInstead({ path, body: envelope({ rows: [bill('迟来的人', {})], total: 1 }), delayMs: 300, times: 1 })
  await page.getByRole('tab', { name: '待补充' }).click()
  await page.getByRole('tab', { name: '已提单' }).click()
  await expect.element(panel('已提单').getByText('个人').first()).toBeVisible()
  await expect.element(panel('待补充').getByText('迟来的人')).toBeInTheDocument()
  expect(
    queriesTo(path)
      .slice(0, 3)
      .map(({ status, pageNum }) => [status, pageNum]),
  ).toEqual([
    ['1', '1'],
    ['4', '1'],
    ['3', '1'],
  ])
})
