import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, queriesTo, shownToasts, stubPages } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { navigator } from '../../../core/pages/navigator'

const getTopPage = () => [navigator.topPage?.name, navigator.topPage?.args]

test.each([
  ['1', '101', ['/productDetail', { goodsId: 101 }], []],
  ['1', '1234567890123456789', ['/productDetail', { goodsId: 1234567890123456789n }], []],
  ['1', '12a', null, ['商品ID错误']],
  ['2', '../7', ['/specialDetail', { topicId: '../7' }], []],
  ['3', 'https://quillory.example/a', ['/webView', { url: 'https://quillory.example/a', title: '横幅', thirdLink: true }], []],
  ['3', 'javascript:alert("http")', null, []],
])('a banner of type %s with the value %s opens its page, if the value is valid', async (redirectType, redirectValue, page, toasts) => {
  const body = envelope([{ id: 1, title: '横幅', url: 'x', redirectType, redirectValue }])
  await openApp('/shopIndex', { before: () => answerInstead({ path: '/appapi/mallUser/ad/list', body }) })
  stubPages('/productDetail', '/specialDetail', '/webView')
  await button('横幅').click()
  expect(getTopPage()).toEqual(page ?? ['/shopIndex', undefined])
  expect(shownToasts()).toEqual(toasts)
})

test('shows the goods in "records", a dash for an invalid price, and no list price that is below the price', async () => {
  const records = [
    { id: 1, name: '合同法', price: 5000, marketingPrice: 4000 },
    { idGoods: 2, name: '公司法', price: '12a' },
  ]
  const respondWithRecords = () => {
    answerInstead({ path: '/appapi/mallGoods/searchHot', body: JSON.stringify({ code: 200, records }) })
    answerInstead({ path: '/appapi/mallGoods/searchNew', body: envelope({ records }) })
  }
  await openApp('/shopIndex', { before: respondWithRecords })
  const goods = ['合同法￥50.00', '公司法￥—']
  await expect
    .poll(() =>
      button(/￥/)
        .elements()
        .map(({ textContent }) => textContent),
    )
    .toEqual([...goods, ...goods])
  await expect.element(button('合同法 ￥50.00').last()).toBeInTheDocument()
  stubPages('/productDetail')
  await button(/公司法/)
    .first()
    .click()
  expect(getTopPage()).toEqual(['/productDetail', { goodsId: 2 }])
})

test('the goods of a topic appear once the height of the text above is known', async () => {
  const respondWithTopic = () => {
    const topic = { title: '开学季', content: '<p style="height: 300px">好书推荐</p>', goodList: [{ id: 1, name: '合同法' }] }
    answerInstead({ path: '/appapi/mallTopic/7', body: envelope(topic) })
  }
  const { promise: firstTop, resolve: resolveFirstTop } = Promise.withResolvers<number>()
  const watcher = new MutationObserver(() => {
    const goods = button(/合同法/).query()
    if (goods) resolveFirstTop(goods.getBoundingClientRect().top)
  })
  watcher.observe(document.body, { childList: true, subtree: true })
  await openApp('/specialDetail', { args: { topicId: '7' }, before: respondWithTopic })
  expect(await firstTop).toBeGreaterThan(300)
  watcher.disconnect()
})

test('the goods of a topic appear even if an image never loads', async () => {
  await openApp(null)
  answerLater({ path: '/appapi/picture' })
  const topic = { title: '开学季', content: '<img src="/appapi/picture">', goodList: [{ id: 1, name: '合同法' }] }
  answerInstead({ path: '/appapi/mallTopic/7', body: envelope(topic) })
  await openPage('/specialDetail', { topicId: '7' })
  await expect.poll(() => queriesTo('/appapi/picture')).toHaveLength(1)
  await expect.element(button(/合同法/)).toBeVisible()
})

test('each part of the page appears after the parts above, so that nothing moves', async () => {
  await openApp(null)
  const respond = answerLater({ path: '/appapi/mallUser/ad/list' })
  await openPage('/shopIndex')
  await expect.poll(() => queriesTo('/appapi/mallGoods/searchHot')).toHaveLength(1)
  await waitForResponses('/appapi/mallGoods/searchHot')
  await expect.element(page.getByRole('progressbar', { name: '正在加载' })).toBeVisible()
  expect(page.getByText('热门推荐').query()).toBeNull()
  await respond()
  await expect.element(page.getByText('热门推荐')).toBeVisible()
})

test('a part of the page that fails to load shows why, and the other parts still appear', async () => {
  await openApp('/shopIndex', {
    before: () => answerInstead({ path: '/appapi/mallGoods/searchHot', body: envelope(null, 500, '稍后再试') }),
  })
  await expect.element(page.getByText('新品推荐')).toBeVisible()
  await expect.element(page.getByText('热门推荐')).not.toBeInTheDocument()
  await expect.poll(shownToasts).toEqual(['稍后再试'])
})

test('a category opens its goods', async () => {
  await openApp('/shopIndex')
  await button('分类').click()
  await button('法律图书').last().click()
  await button('实务用书').click()
  await expect.element(page.getByRole('main').getByText('律师谈判十二讲').last()).toBeVisible()
})
