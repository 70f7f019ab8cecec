import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerLater, openApp, stubPages } from '../../../test/app'
import { http } from '../../platform/http'
import { any } from '../../records/mapping'
import { QLYNetwork } from '../requests/QLYNetwork'
import { fetchPage } from './LazyPage'
import { loading } from './loading'
import { navigator, pushNamed } from './navigator'

test('shows the progress of an upload, and "请求中" once the whole file is sent', async () => {
  await openApp('/searchCustomers')
  await expect.poll(() => loading.count).toBe(0)
  const send = vi.spyOn(http, 'send').mockReturnValue(new Promise(() => {}))
  void loading.during(QLYNetwork.request(any, '/appapi/common/upload', { method: 'post', params: new FormData() }))
  const { onSendProgress } = send.mock.lastCall![0]
  onSendProgress!(600_000, 2_000_000)
  await expect.element(page.getByText('上传中 30%')).toBeVisible()
  onSendProgress!(2_000_000, 2_000_000)
  await expect.element(page.getByText('请求中')).toBeVisible()
})

test('grey placeholder rows replace the loading indicator on their own page only', async () => {
  await openApp('/intendedCustomers', { before: () => void answerLater({ path: '/appapi/agentClient/list' }) })
  await expect.element(page.getByRole('progressbar', { name: '正在加载' })).toBeVisible()
  stubPages('/report')
  await fetchPage(navigator.table['/report']!)
  void pushNamed('/report')
  void loading.during(new Promise(() => {}))
  await expect.element(page.getByText('请求中')).toBeVisible()
})
