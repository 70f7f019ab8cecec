import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, refuseOnce, sentTo, shownToasts, stubPages } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StaleData } from '../../../core/events'
import { navigator } from '../../../core/pages/navigator'

const path = '/appapi/notice/noticeBacklogList'

test('each entry opens its page, and the list is refreshed afterwards', async () => {
  const entries = [
    { id: 1, title: '公告', unread: 0 },
    { id: 3, title: '外访中' },
    { id: 4, title: '其他', unread: 120 },
  ]
  await openApp('/pending', { before: () => answerInstead({ path, body: envelope(entries) }) })
  stubPages('/externalTask')
  const entry = (name: string) => page.getByRole('button', { name })
  await expect.element(entry('公告')).toHaveTextContent('公告0')
  await expect.element(entry('外访中')).toHaveTextContent(/^外访中$/)
  await expect.element(entry('其他')).toHaveTextContent('其他120')

  await entry('其他').click()
  expect(navigator.openRouteNames).toEqual(['/pending'])
  await entry('外访中').click()
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/externalTask', args: 1 })
  expect(sentTo(path)).toHaveLength(1)
  navigator.back()
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  StaleData.fire()
  await expect.poll(() => sentTo(path)).toHaveLength(3)
})

test.each([
  ['when the phone is back online', () => window.dispatchEvent(new Event('online'))],
  ['on tap', () => button(/点击重试/).click()],
])('entries that failed to load are requested again %s', async (_description, retry) => {
  await openApp('/pending', { before: () => refuseOnce(path, '服务繁忙') })
  await expect.poll(shownToasts).toContain('服务繁忙')
  await retry()
  await expect.element(button(/外访中/)).toBeVisible()
  await expect.element(page.getByText('点击重试')).not.toBeInTheDocument()
})
