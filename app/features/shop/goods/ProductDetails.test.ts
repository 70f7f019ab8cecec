import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop } from '../../../core/pages/navigator'

const addPath = '/appapi/mallUser/cart/add'
/** A notebook in three colours and three sizes. */
const goodsId = 121
const openProduct = () => openApp('/productDetail', { args: { goodsId } })

test('screen readers announce the name of a product once it has loaded', async () => {
  await openApp(null)
  const respond = answerLater({ path: `/appapi/mallGoods/${goodsId}` })
  await openPage('/productDetail', { goodsId })
  const title = page.getByRole('heading', { level: 1 }).getByText('详情')
  await expect.element(title).toHaveAttribute('aria-live', 'polite')
  const announcedTitle = title.element()
  await respond()
  await expect.poll(() => announcedTitle.textContent).toBe('品牌定制商务笔记本')
})

test('a double tap adds the selected variant to the cart only once, and the variant stays selected', async () => {
  await openProduct()
  await button('加入购物车').click()
  await button('棕色').click()
  await button('中号').click()
  await expect.element(page.getByText('¥44.85')).toBeVisible()
  await button('减少').click()
  expect(shownToasts()).toContain('该宝贝不能减少了哟~')
  await button('增加').click()

  refuseOnce(addPath, '库存不足')
  await button('确定加入购物车').click()
  await expect.poll(shownToasts).toContain('库存不足')
  const respond = answerLater({ path: addPath })
  const addButton = button('确定加入购物车').element() as HTMLElement
  addButton.click()
  addButton.click()
  await respond()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  const expectedParams = { idGoods: goodsId, count: 2, idSku: 12105, isCartEdit: false }
  expect(sentTo(addPath)).toEqual([expectedParams, expectedParams])
  await expect.element(button('购物车')).toHaveTextContent('1')

  await button('马上购买').click()
  await expect.element(button('棕色')).toHaveAttribute('aria-pressed', 'true')
  await button('棕色').click()
  await button('确认购买').click()
  expect(shownToasts()).toContain('请选择规格')
})

test('buying opens the order confirmation only once the back end has returned a price', async () => {
  await openProduct()
  await button('马上购买').click()
  refuseOnce('/appapi/mallUser/order/imputedOrderPrice', '商品已下架')
  await button('确认购买').click()
  await expect.poll(shownToasts).toContain('商品已下架')
  answerInstead({ path: '/appapi/mallUser/order/imputedOrderPrice', body: envelope(null), times: 1 })
  await button('确认购买').click()
  await expect.poll(shownToasts).toContain('价格计算失败，请稍后重试')
  await expect.element(page.getByRole('dialog')).toBeVisible()
  await button('确认购买').click()
  await expect.poll(() => navigator.routes.map(({ name }) => name)).toEqual(['/productDetail', '/confirmOrder'])
  expect(navigator.topPage?.args).toMatchObject({ product: { idGoods: goodsId, idSku: 12101, count: 1 }, price: { realPrice: 3900 } })
})

test.each(['deleted', 'ordered'])('goods that were %s after a lost response can be added to the cart again', async (removal) => {
  await openProduct()
  const [addButton, row] = [button('确定加入购物车'), page.getByRole('checkbox', { name: '选择品牌定制商务笔记本' })]
  answerInstead({ path: addPath, isLost: true, times: 1 })
  await button('加入购物车').click()
  await addButton.click()
  await expect.poll(shownToasts).toHaveLength(1)
  await openPage('/shopIndex', { tab: 3 })
  await expect.element(row).toBeInTheDocument()
  if (removal === 'deleted') {
    await button('删除').first().click()
    await expect.element(row).not.toBeInTheDocument()
  } else {
    await button(/^结算/).click()
    await button('去支付').click()
    await expect.element(page.getByRole('heading', { name: '收银台' })).toBeVisible()
    pop()
  }
  pop()
  await addButton.click()
  await expect.element(addButton).not.toBeInTheDocument()
  await openPage('/shopIndex', { tab: 3 })
  await expect.element(row).toBeInTheDocument()
})

test('favourites and coupons are saved despite a lost response, and a coupon can be claimed only once', async () => {
  await openProduct()
  answerInstead({ path: `/appapi/mallUser/favorite/add/${goodsId}`, isLost: true })
  await button('收藏').click()
  await expect.element(button('已收藏')).toBeVisible()
  expect(shownToasts()).toEqual(['收藏成功'])
  await button('领取').first().click()
  await expect.element(button('已领取')).toBeDisabled()
  answerInstead({ path: '/appapi/mallCoupon/receive/302', isLost: true })
  await button('领取').first().click()
  await expect.poll(shownToasts).toEqual(['收藏成功', '领取成功', '操作成功'])
})

test('a late response about the favourites does not undo the user’s tap', async () => {
  await openApp(null)
  const respond = answerLater({ path: `/appapi/mallUser/favorite/ifLike/${goodsId}`, body: envelope(false), times: 1 })
  await openPage('/productDetail', { goodsId })
  await button('收藏').click()
  await expect.element(button('已收藏')).toBeVisible()
  await respond()
  await expect.element(button('已收藏')).toBeVisible()
})

test.each([
  ['sold out', { isOnSale: true, stock: 0 }, '加入购物车', '商品已售罄'],
  ['no longer on sale', { isOnSale: false, stock: 9 }, '去看看其他商品', null],
])('goods that are %s can’t be bought', async (_, goodsData, name, toast) => {
  const body = envelope({ goods: { id: 7, name: '卷宗', price: '1990', ...goodsData } })
  await openApp('/productDetail', { args: { goodsId: 7 }, before: () => answerInstead({ path: '/appapi/mallGoods/7', body }) })
  await button(name).click()
  if (toast) return expect(shownToasts()).toEqual([toast])
  await expect.poll(() => navigator.openRouteNames).toContain('/shopIndex')
})
