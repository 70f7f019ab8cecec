import { expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, answerLater, envelope, requests, startBackEnd } from '../../../test/app'
import { onlineChanged } from '../../platform/app'
import { store } from '../../platform/store'
import { any } from '../../records/mapping'
import { domains } from './domains'
import { QLYNetwork } from './QLYNetwork'

const listPath = '/publicApi/home/domainList'
const apiEntry = (domainUrl: string, level: number | null, otherFields = {}) => ({ bizType: 1, domainUrl, level, ...otherFields })
const [firstUrl, secondUrl] = ['https://first.test', 'https://second.test']

async function publish(...result: object[]) {
  answerInstead({ path: listPath, body: envelope({ result }) })
  await domains.refresh()
}

test('chooses the first address of the lowest level that responds, and an address without a level only if no other responds', async () => {
  await startBackEnd()
  await publish(
    apiEntry('https://none.test', null),
    apiEntry('http://[', 0),
    apiEntry(secondUrl, 2),
    apiEntry(firstUrl, 1),
    apiEntry('https://other.test', 1),
  )
  expect(domains.baseUrl).toBe(firstUrl)
  answerInstead({ path: '/publicApi/home/temp', status: 500, times: 2 })
  await domains.reportFailure(firstUrl)
  expect(domains.baseUrl).toBe('https://none.test')
})

test('finds the addresses of the web pages and charts, and keeps them when a later list has none', async () => {
  await startBackEnd()
  await publish(
    apiEntry(firstUrl, 1),
    { bizType: 2, domainUrl: 'https://pages.test/', level: 1 },
    { bizType: 4, domainUrl: 'https://charts.test', level: 1 },
  )
  const isTrusted = domains.createOriginCheck()
  await publish(apiEntry(firstUrl, 1), { bizType: 2, domainUrl: '', level: 0 })
  expect(domains.userAgreementUrl).toBe('https://pages.test/article/585')
  expect(domains.chartDomain?.domainUrl).toBe('https://charts.test')
  expect(domains.isCompanyUrl('https://pages.test/article/585')).toBe(true)

  await publish(apiEntry(firstUrl, 1), { bizType: 2, domainUrl: 'https://new-pages.test', level: 1 })
  const origins = ['https://pages.test', 'https://new-pages.test', 'https://other.test', 'http://pages.test']
  // The old address stays trusted, because one of its pages may still be open.
  expect(origins.map(isTrusted)).toEqual([true, true, false, false])
  expect(origins.map(domains.createOriginCheck())).toEqual([false, true, false, false])
})

test('rejects a server that responds to everything with a web page, and sends it no user data', async () => {
  await startBackEnd()
  const webPage = '<!doctype html><title>系统维护中</title>'
  const listBody = envelope({ result: [apiEntry('shop.test', 0), apiEntry(firstUrl, 1), apiEntry(secondUrl, 2)] })
  answerInstead({ path: listPath, body: webPage, times: 1 })
  answerInstead({ path: listPath, body: listBody, times: 1 })
  await domains.refresh()
  expect(domains.baseUrl).toBe(secondUrl)
  const requestsToFirst = requests.filter(({ host }) => host === 'first.test')
  expect(requestsToFirst.map(({ headers }) => headers.get('token'))).toEqual([null, null])

  answerInstead({ path: '/appapi/notice/list', body: webPage, times: 1 })
  answerInstead({ path: listPath, body: webPage, times: 1 })
  const { code } = await QLYNetwork.request(any, '/appapi/notice/list', { method: 'post', params: {} })
  expect([code, domains.baseUrl]).toEqual([200, location.origin])
})

test('keeps an address whose list request times out, as long as its probe succeeds', async () => {
  await startBackEnd()
  await publish(apiEntry(firstUrl, 1), apiEntry(secondUrl, 2))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  answerLater({ path: listPath })
  const onRefreshed = vi.fn()
  void domains.refresh().then(onRefreshed)
  await expect.poll(() => vi.advanceTimersByTime(500) && onRefreshed).toHaveBeenCalled()
  expect(domains.baseUrl).toBe(firstUrl)
})

test('concurrent calls of `refresh` and `reportFailure` share one run, which is retried when the phone is online again', async () => {
  await startBackEnd()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  answerInstead({ path: listPath, status: 500, times: 1 })
  answerInstead({ path: '/publicApi/home/temp', status: 500, times: 1 })
  const previousCount = requests.length
  await Promise.all([domains.refresh(), domains.refresh(), domains.reportFailure(domains.baseUrl)])
  expect(requests.length - previousCount).toBe(1)
  onlineChanged.fire(true)
  vi.useRealTimers()
  await expect.poll(() => domains.dynamicDomainEntity?.expireTime).toBeTruthy()
  await domains.refresh() // waits for the run in progress
})

test('never replaces an address that was set by hand', async () => {
  await startBackEnd()
  await store.set('baseURL', 'https://chosen.test')
  domains.loadShippedList()
  await publish(apiEntry(firstUrl, 1))
  await domains.reportFailure(domains.baseUrl)
  expect(domains.baseUrl).toBe('https://chosen.test')
  expect(domains.isCompanyUrl('https://chosen.test/appapi/x')).toBe(true)
  expect(domains.isCompanyUrl('https://chosen.test.evil.test/')).toBe(false)
})
