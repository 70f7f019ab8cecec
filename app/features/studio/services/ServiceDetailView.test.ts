import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo } from '../../../../test/app'

test('records go on until all of them have come, whatever else the pages say', async () => {
  const path = '/appapi/humanUser/getServiceRecord'
  const pageWith = (...numbers: number[]) =>
    envelope({ hasNext: false, total: 3, records: numbers.map((number) => ({ recordNo: `N${number}`, serviceTypeName: '声音克隆' })) })
  const before = () => {
    answerInstead({ path, body: pageWith(3) })
    answerInstead({ path, body: pageWith(1, 2), times: 1 })
  }
  await openApp('/serviceDetail', { before })
  await expect.element(page.getByText('N3')).toBeVisible()
  await expect.element(page.getByText('没有更多了')).toBeVisible()
  expect(sentTo(path)).toHaveLength(2)
})
