import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, exampleFile, requests, sentTo, shownToasts, stubPages } from '../../../../test/app'
import { button } from '../../../../test/button'
import { openChatPage, singleChat } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { navigator } from '../../../core/pages/navigator'
import { type Content, ElemType, systemAccount } from '../../../platform/chat'
import { wait } from '../../../platform/wait'

const sender = 'u1005'

/** Opens a chat with a custom message for each item of `data`, followed by a text. */
const openWith = (...data: (object | string)[]) =>
  openChatPage('/chat', ({ chat }, self) => {
    const post = (text: string) => chat.post({ from: sender, userID: self }, { elemType: ElemType.custom, customElem: { data: text } })
    for (const item of data) post(typeof item === 'string' ? item : JSON.stringify(item))
    chat.postText({ from: sender, userID: self }, '以上')
    return { selectedConversation: singleChat(sender) }
  })

const avatars = button('何晓敏')
const readLastToast = () => shownToasts().at(-1)

test.each<[object | string, string]>([
  [{ businessID: 'ContractElem', status: '1', datumUrl: ['/a.png'] }, '已取消确认'],
  [{ businessID: 'ContractElem', msgBizType: 7, status: '0', datumUrl: ['/a.png'] }, '已确认合同信息'],
  [{ businessID: 'PayElem', msgBizType: 4, money: 12.5, info: '律师函' }, '￥12.5'],
  [{ businessID: 'ChatGroupPayElem', msgBizType: 7, paidAmount: '80' }, '用户已支付80元'],
  [{ msgBizType: 6 }, '服务已结束,祝您生活愉快'],
  [{ businessID: 'ChatPrivateGroupInfoElem', type: 0, groupId: 'g1' }, '由此群聊发起私聊'],
  [{ businessID: 'ChatPrivateGroupInfoElem', type: '0', groupId: 'g1' }, '群聊卡片'],
  [{ businessID: 'Mall_GoodsElem', goodsId: 1, goodsPrice: 12345 }, '¥123.45'],
  [{ businessID: 'Mall_GoodsElem', goodsName: ['?'], goodsPrice: {} }, '¥—'],
  [{ businessID: 'constructor', msgBizType: 5 }, '[自定义消息]'],
  [[{ MsgType: 'TIMCustomElem' }], '[自定义消息]'],
  ['{"businessID":', '[自定义消息]'],
])('a message with the data %j shows "%s"', async (data, expectedText) => {
  await openWith(data)
  await expect.element(page.getByText(expectedText)).toBeVisible()
})

test('a contract card without pictures is hidden, together with its time', async () => {
  await openChatPage('/chat', ({ chat }, self) => {
    const post = (content: Content, minutesAgo: number) =>
      chat.post({ from: sender, userID: self }, content, { at: Date.now() - minutesAgo * 60_000 })
    post({ elemType: ElemType.text, textElem: { text: '早上好' } }, 60)
    post({ elemType: ElemType.custom, customElem: { data: '{"businessID":"ContractElem","status":"0"}' } }, 30)
    post({ elemType: ElemType.text, textElem: { text: '以上' } }, 0)
    return { selectedConversation: singleChat(sender) }
  })
  await expect.element(page.getByText('以上')).toBeVisible()
  await expect.poll(() => avatars.elements()).toHaveLength(2)
  expect(page.getByText(/\d\d:\d\d$/).elements()).toHaveLength(2)
})

test('payment messages of other users look like ordinary ones unless the back end confirms them, and can’t be withdrawn', async () => {
  await openWith(
    { businessID: 'ChatGroupPayElem', orderSn: 'GP202605180031', money: '3980.00' },
    { msgBizType: 7, paidAmount: '3980' },
    { msgBizType: 7, paidAmount: '80' },
    { msgBizType: 4, discountPrice: '80', orderSn: 'GP202606020017' },
    { msgBizType: 6, content: '服务结束' },
  )
  await expect.element(page.getByText('服务结束')).toBeVisible()
  await expect.poll(() => avatars.elements()).toHaveLength(5)
  expect(button('撤回').query()).toBeNull()
})

test('avatars, cards and stickers load no pictures from foreign servers, which could track the reader', async () => {
  const foreignUrl = 'https://spy.invalid/a.png'
  performance.clearResourceTimings() // the browser remembers only the first 250 loaded URLs, so clear those of earlier tests
  await openChatPage('/chat', ({ chat }, self) => {
    chat.changeUser({ userID: sender, nickName: '王伟', faceUrl: foreignUrl, customInfo: {} })
    const post = (content: Content) => chat.post({ from: sender, userID: self }, content)
    const cards = [
      { businessID: 'Mall_GoodsElem', goodsId: 1, goodsImg: foreignUrl, goodsName: '商品' },
      { businessID: 'Mall_OrderElem', orderSn: '1', goodsImg: '//spy.invalid/a.png' },
      { businessID: 'ChatPrivateGroupInfoElem', groupId: 'g1', groupAvatar: `${foreignUrl}?${location.origin}/` },
      { businessID: 'ContractElem', status: '0', datumUrl: [foreignUrl, exampleFile('宣传海报.svg')] },
    ]
    post({ elemType: ElemType.face, faceElem: { index: 0, data: foreignUrl } })
    for (const card of cards) post({ elemType: ElemType.custom, customElem: { data: JSON.stringify(card) } })
    return { selectedConversation: singleChat(sender) }
  })
  await expect.element(page.getByText('[表情]')).toBeVisible()
  await button('第2张').click()
  const listLoadedUrls = () => performance.getEntriesByType('resource').map(({ name }) => name)
  await expect.poll(listLoadedUrls).toContain(exampleFile('宣传海报.svg'))
  expect(listLoadedUrls().filter((address) => address.includes('spy'))).toEqual([])
})

test('an order counts as paid only if the back end says so, and its status is requested once', async () => {
  const createOrderCard = (orderSn: string, status = '1') => ({ businessID: 'ChatGroupPayElem', orderSn, status, content: orderSn })
  const listRequestedOrders = () =>
    requests.filter(({ path }) => path === '/appapi/groupPay/getOrderStatus').map(({ query }) => query.orderSn)
  const { world, self } = await openWith(
    createOrderCard('GP202605180031'),
    createOrderCard('GP202606020017', '7'),
    createOrderCard('GP202606020017'),
    createOrderCard('GP3', '0'),
    {
      businessID: 'PayElem',
      money: 9,
    },
  )
  await expect.poll(() => page.getByText('已支付').elements()).toHaveLength(1)
  await expect.poll(() => listRequestedOrders().toSorted()).toEqual(['GP202605180031', 'GP202606020017'])

  answerInstead({ path: '/appapi/groupPay/getOrderStatus', body: envelope('1') })
  world.chat.postCustom({ from: sender, userID: self }, { msgBizType: 7, paidAmount: 1200 })
  await expect.poll(() => page.getByText('已支付', { exact: true }).elements()).toHaveLength(3)
})

test('the checkbox of a card tells screen readers what the card contains', async () => {
  await openWith({ businessID: 'Mall_GoodsElem', goodsId: 1, goodsName: '金属钢笔', goodsPrice: 100 })
  await expect.element(page.getByText('以上')).toBeVisible()
  longPress(page.getByText('以上').element())
  await page.getByRole('menuitem', { name: '多选' }).click()
  await expect.element(page.getByRole('checkbox', { name: /^选择消息 何晓敏：.*金属钢笔/ })).toBeVisible()
})

test('an id in a card is rejected if it contains a path', async () => {
  await openWith(
    { businessID: 'Mall_CouponElem', couponId: '../../user/delete', couponName: '坏券' },
    { businessID: 'Mall_CouponElem', couponId: '301', couponName: '好券' },
  )
  const claimButton = button('领取')
  await claimButton.first().click()
  expect(readLastToast()).toBe('id为空')
  await claimButton.last().click()
  await expect.poll(readLastToast).toBe('领取成功')
  expect(requests.filter(({ path }) => path.includes('Coupon')).map(({ path }) => path)).toEqual(['/appapi/mallCoupon/receive/301'])
})

test.each(['the user', 'the company'])('a payment request from %s can be withdrawn after confirmation', async (requester) => {
  await openChatPage('/chat', ({ chat }, self) => {
    const address = requester === 'the user' ? { from: self, userID: sender } : { from: systemAccount, userID: self }
    chat.postCustom(address, { msgBizType: 4, discountPrice: 1200, orderSn: 'GP202606020017' })
    return { selectedConversation: singleChat(requester === 'the user' ? sender : systemAccount) }
  })
  await button('撤回').click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect.poll(readLastToast).toBe('操作成功')
  const emptyIds = { consultId: null, answerId: null, seatId: null }
  expect(sentTo('/appapi/legal/consult/withdrawPay')).toEqual([{ ...emptyIds, orderSn: 'GP202606020017' }])
})

test('a group card opens the group under its real name, not the one on the card', async () => {
  await openWith({ businessID: 'ChatPrivateGroupInfoElem', type: 1, groupId: 'g2003', groupName: '假名' })
  stubPages('/consultGroupChat')
  await button('进入群聊').click()
  await expect
    .poll(() => navigator.topPage)
    .toMatchObject({ name: '/consultGroupChat', args: { selectedConversation: { groupID: 'g2003', showName: '华东战区工作群' } } })
})

test('a long press opens the menu of a group card, but does nothing on payment and picture cards', async () => {
  await openWith(
    { businessID: 'ContractElem', status: '0', datumUrl: ['/a.png'] },
    { businessID: 'PayElem', money: '5' },
    { businessID: 'ChatPrivateGroupInfoElem', groupName: '一个群' },
  )
  const deleteMenuItem = page.getByRole('menuitem', { name: '删除' })
  await expect.element(page.getByText('一个群')).toBeVisible()
  const picture = button('第1张').element() as HTMLElement
  longPress(picture)
  await wait(500) // a long press takes 400 ms
  picture.click()
  longPress(page.getByText('￥5').element())
  await wait(500)
  expect(page.getByRole('dialog').query()).toBeNull()
  expect(deleteMenuItem.query()).toBeNull()
  longPress(page.getByText('一个群').element())
  await expect.element(deleteMenuItem).toBeVisible()
})
