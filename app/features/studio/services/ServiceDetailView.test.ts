import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, sentTo } from '../../../../test/app'

test('loads pages until `total` is reached, even if `hasNext` is false, and shows all records with the same `recordNo`', async () => {
  const path = '/appapi/humanUser/getServiceRecord'
  const createPageBody = (...numbers: number[]) =>
    envelope({
      hasNext: false,
      total: 3,
      records: numbers.map((id) => ({ id, recordNo: id < 3 ? 'N1' : 'N2', serviceTypeName: '声音克隆' })),
    })
  const respondWithPages = () => {
    answerInstead({ path, body: createPageBody(3) })
    answerInstead({ path, body: createPageBody(1, 2), times: 1 })
  }
  await openApp('/serviceDetail', { before: respondWithPages })
  await expect.element(page.getByText('N2')).toBeVisible()
  expect(page.getByText('N1').elements()).toHaveLength(2)
  await expect.element(page.getByText('没有更多了')).toBeVisible()
  expect(sentTo(path)).toHaveLength(2)
})
