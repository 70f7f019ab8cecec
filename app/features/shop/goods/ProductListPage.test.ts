import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo } from '../../../../test/app'
import { button } from '../../../../test/button'

const path = '/appapi/mallGoods/queryGoods'

test('sorts and searches goods, and ignores a late response to an earlier search', async () => {
  await openApp('/productList', { args: { id: 5, name: '法律图书' } })
  await expect.element(page.getByText('民法典实用手册')).toBeVisible()
  const respond = answerLater({ path, body: envelope({ records: [{ id: 1, name: '迟到的书' }] }), times: 1 })
  await page.getByPlaceholder('请输入商品名称').fill('法')
  for (const name of [/价格/, /价格/, '销量', '新品优先']) await button(name).click()
  await respond()
  await expect.element(page.getByText('刑法一本通')).toBeVisible()
  await expect.element(page.getByText('迟到的书')).not.toBeInTheDocument()
  const commonParams = { idCategoryId: '5', pageNum: '1', pageSize: '10', key: '法' }
  expect(queriesTo(path)).toEqual([
    { ...commonParams, key: '', orderByColumn: '', isAsc: '' },
    { ...commonParams, orderByColumn: 'price', isAsc: 'asc' },
    { ...commonParams, orderByColumn: 'price', isAsc: 'desc' },
    { ...commonParams, orderByColumn: 'sales_volume', isAsc: 'desc' },
    { ...commonParams, orderByColumn: 'is_new', isAsc: 'desc' },
  ])
  await page.getByPlaceholder('请输入商品名称').fill('没有这本书')
  await button('搜索').click()
  await expect.element(page.getByText('暂无数据')).toBeVisible()
})

test('renders only the goods near the screen, in two columns', async () => {
  const records = Array.from({ length: 3000 }, (_, index) => ({ id: index + 1, name: `商品${index + 1}号` }))
  const respondWithGoods = () => answerInstead({ path, body: envelope({ records, hasNext: false }) })
  await openApp('/productList', { args: { id: 5, name: '法律图书' }, before: respondWithGoods })
  const tileBounds = (number: number) =>
    button(new RegExp(`商品${number}号`))
      .element()
      .getBoundingClientRect()
  await expect.element(button(/商品4号/)).toBeVisible()
  expect([tileBounds(3).left, tileBounds(4).top]).toEqual([tileBounds(1).left, tileBounds(3).top])
  expect(button(/商品/).elements().length).toBeLessThan(40)
})
