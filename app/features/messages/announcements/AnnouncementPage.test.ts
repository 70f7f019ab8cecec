import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, requests, sentTo, stubPages } from '../../../../test/app'
import { button } from '../../../../test/button'
import { swipe } from '../../../../test/touch'
import { JsBackRefreshData } from '../../../core/events'
import { navigator } from '../../../core/pages/navigator'
import { DownOpenShareTools } from '../../../services/files/DownOpenShareTools'

const ordersPath = '/appapi/serviceLog/serviceMindLogList'
const noticesPath = '/appapi/notice/list'
const user = '苏文清'
const tab = (name: string) => page.getByRole('tab', { name })

test('each list loads when its tab is selected, and an opened notice is marked read', async () => {
  await openApp('/announcement', { user })
  await expect.element(button(/工单提醒.*服务群/).first()).toBeVisible()
  expect([sentTo(ordersPath).length, sentTo(noticesPath).length]).toEqual([1, 0])

  await tab('公告列表').click()
  const newestNotice = button(/关于节假日期间服务安排的通知/)
  await expect.element(newestNotice).toHaveTextContent('未读')
  await expect.element(newestNotice).toHaveTextContent('各位同事： 节假日期间法律咨询群照常服务')
  const scrollAndReadRequests = () => {
    page.getByText('律师函服务范围说明').element().scrollIntoView()
    return sentTo(noticesPath)
  }
  await expect.poll(scrollAndReadRequests).toEqual([1, 2].map((pageNum) => ({ queryUnRead: 1, pageSize: 10, pageNum })))

  await newestNotice.click()
  await expect.element(page.getByTitle('公告内容')).toBeVisible()
  const { contentDocument } = page.getByTitle('公告内容').element() as HTMLIFrameElement
  const { documentElement: noticeRoot } = contentDocument!
  await expect.poll(() => noticeRoot.clientHeight - noticeRoot.scrollHeight, { message: 'none of the text is cut off' }).toBe(0)
  navigator.back()
  await expect.element(newestNotice).toHaveTextContent('已读')
  expect(sentTo(noticesPath)).toHaveLength(2)

  await swipe({ x: 30, y: 400 }, { x: 350, y: 400 })
  await expect.element(tab('工单列表')).toHaveAttribute('aria-selected', 'true')
  await tab('公告列表').click()
  await expect.poll(() => sentTo(noticesPath)).toHaveLength(3)
  await expect.element(newestNotice).toHaveTextContent('已读')
  JsBackRefreshData.fire('refresh')
  await expect.poll(() => sentTo(ordersPath)).toHaveLength(3)

  await openPage('/systemMessage')
  await expect.element(tab('公告')).toHaveTextContent('2公告')
})

test('a reminder opens the chat of its group, even if the reminder has expired', async () => {
  const orders = [
    { groupName: '没有群的工单', timeoutCount: 1 },
    { groupId: 'g7', groupName: '合同咨询群', avatar: 'a.png', isExpired: true },
  ]
  await openApp('/announcement', { user, before: () => answerInstead({ path: ordersPath, body: envelope(orders) }) })
  stubPages('/chat')
  const card = (name: string) => page.getByRole('button', { name })
  await card('没有群的工单').click()
  expect(navigator.openRouteNames).toEqual(['/announcement'])
  await expect.element(card('合同咨询群')).toHaveStyle({ opacity: '0.5' })
  await card('合同咨询群').click()
  expect(navigator.routes.at(-1)).toMatchObject({
    name: '/chat',
    args: { selectedConversation: { conversationID: 'group_g7', type: 2, groupID: 'g7', showName: '合同咨询群', faceUrl: 'a.png' } },
  })
})

test('a notice shows plain text unchanged, and its attachments can be downloaded', async () => {
  const notice = {
    noticeTitle: '须知',
    noticeContent: '逾期<b>不予</b>办理',
    attachmentReqDTOList: [{ id: 1, attachmentName: '须知.pdf', attachmentUrl: 'https://a.example/1.pdf' }],
  }
  const download = vi.spyOn(DownOpenShareTools, 'downloadOpenShareFile').mockResolvedValue()
  const noticeId = '1784532156789012345'
  const path = `/appapi/notice/getDetails/${noticeId}`
  await openApp('/announcementDetail', { args: noticeId, before: () => answerInstead({ path, body: envelope(notice) }) })
  await expect.element(page.getByText('逾期<b>不予</b>办理')).toBeVisible()
  await button('下载须知.pdf').click()
  expect(download).toHaveBeenCalledExactlyOnceWith('https://a.example/1.pdf', { fileName: '须知.pdf' })
  expect(requests.map((request) => request.path)).toEqual([path])
})
