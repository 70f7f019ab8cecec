import { expect, onTestFinished, test, vi } from 'vitest'
import { answerInstead, answerLater, envelope, requests, sentTo, startBackEnd } from '../../../test/app'
import { wait } from '../../platform/wait'
import { DeviceInfoEntity } from '../../records/configuration'
import { list, record, text } from '../../records/mapping'
import { endLogin } from '../account/loginSignal'
import { StorageManager } from '../account/StorageManager'
import { CheckVersionUpdate, LoginInvalid } from '../events'
import { domains } from './domains'
import { QLYNetwork } from './QLYNetwork'

const Item = record('Item', { name: text })
const path = '/appapi/item/list'

async function ask(options: Parameters<typeof QLYNetwork.request>[2] = {}, from = path) {
  const onFail = vi.fn()
  const response = await QLYNetwork.request(list(Item), from, { ...options, onFail })
  return { response, succeeded: response.succeeded ? response.result : undefined, failed: onFail.mock.calls[0] }
}

test.each([
  ['a list', envelope([{ name: 'a' }]), [{ name: 'a' }], undefined],
  ['no data', envelope(null), null, undefined],
  ['an object in place of a list', envelope({ name: 'a' }), null, undefined],
  ['a refusal', envelope(null, 500, '余额不足'), undefined, ['余额不足', 500]],
  ['neither code nor message', '{}', undefined, ['未知错误', -1]],
  ['a web page', '<html></html>', undefined, ['数据解析异常', -1]],
  ['a list with something else in it', envelope([{ name: 'a' }, 'b']), undefined, ['数据解析异常', -1]],
  ['a list of texts, which are no records', envelope(['a']), [], undefined],
  ['a refusal with a list of texts', envelope(['a', {}], 500, '余额不足'), undefined, ['余额不足', 500]],
  ['a code that is no number', '{"code":{}}', undefined, ['数据解析异常', -1]],
  ['a list without the envelope', '[{"name":"a"}]', undefined, ['数据解析异常', -1]],
])('handles a response with %s', async (_case, body, succeeded, failed) => {
  await startBackEnd()
  answerInstead({ path, body })
  expect(await ask()).toMatchObject({ succeeded, failed })
})

test.each([
  [404, '', '接口地址不存在'],
  [400, '{"msg":"参数错误"}', '参数错误'],
  [401, 'Unauthorized', '服务器异常，请稍后重试'],
  [413, '<html></html>', '文件过大'],
  [500, 'Internal Server Error', '服务器异常，请稍后重试'],
  [202, '{"msg":"处理中"}', '处理中'],
])('shows a message that explains the HTTP status %d', async (status, body, text) => {
  await startBackEnd()
  answerInstead({ path, status, body })
  expect((await ask({ once: true })).failed).toEqual([text, -1])
})

test('retries a read once, with the token it started with, but never a request with `once`', async () => {
  await startBackEnd()
  const { token } = StorageManager.userLoginEntity!
  answerInstead({ path, status: 502, times: 1 })
  answerInstead({ path: '/appapi/pay', status: 502, times: 1 })
  vi.useFakeTimers({ toFake: ['setTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 200 })
  const asked = ask({ method: 'post' })
  await StorageManager.updateUser({ token: 'of the next one' })
  await asked
  expect((await ask({ method: 'post', once: true }, '/appapi/pay')).failed).toEqual(['服务器异常，请稍后重试', -1])
  vi.useRealTimers()
  expect(requests.filter((request) => request.path === path).map(({ headers }) => headers.get('token'))).toEqual([token, token])
  expect(sentTo('/appapi/pay')).toHaveLength(1)
})

test('a change without a response succeeds if hasHappened confirms it, and fails if hasHappened times out', async () => {
  await startBackEnd()
  answerInstead({ path, status: 502 })
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const fourSlowPages = vi.fn(() => wait(9000).then(() => true))
  const noAnswer = vi.fn(() => new Promise<boolean>(() => {}))
  const outcomes = [fourSlowPages, noAnswer].map((hasHappened) => ask({ method: 'post', once: true, hasHappened }))
  await vi.waitFor(() => expect(noAnswer).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(15_000)
  const [found, lost] = await Promise.all(outcomes)
  expect(found!.response.code).toBe(200)
  expect(lost!.failed).toEqual(['服务器异常，请稍后重试', -1])
})

test.each([
  ['a temporary failure is retried once, and then on another domain', 503, 2, ['first', 'first', 'second']],
  ['a permanent server error is retried on another domain at once', 501, 1, ['first', 'second']],
  ['a refused request is not retried', 403, 1, ['first']],
  ['a file that is too large is not sent again', 413, 1, ['first']],
  ['an unexpected success status causes no retry', 202, 1, ['first']],
])('%s', async (_what, status, times, hosts) => {
  const world = await startBackEnd()
  world.origins[1] = 'https://second.quillory.test'
  await domains.refresh()
  answerInstead({ path, status, times })
  await ask()
  const names = { [location.host]: 'first', 'second.quillory.test': 'second' }
  expect(requests.filter((request) => request.path === path).map(({ host }) => names[host])).toEqual(hosts)
  expect(new URL(domains.baseUrl).host).toBe(hosts.includes('second') ? 'second.quillory.test' : location.host)
})

test('a request keeps its headers when a new domain list no longer contains its host', async () => {
  const world = await startBackEnd()
  const lost = vi.fn()
  const stop = LoginInvalid.on(lost)
  world.origins = ['https://main.quillory.test', 'https://spare.quillory.test']
  world.sites.pages = 'https://pages.quillory.test'
  const notices = '/appapi/notice/list'
  answerInstead({ path: notices, status: 502, times: 1 })
  const asked = ask({ method: 'post', params: {} }, notices)
  await domains.refresh()
  expect(domains.isOwn(location.origin)).toBe(false)
  expect((await asked).response.code).toBe(200)

  expect((await ask({}, location.origin + notices)).failed).toEqual(['登录已失效', 401])
  expect(lost).not.toHaveBeenCalled()
  stop()
})

test('sends the login token only to the hosts of the back end', async () => {
  await startBackEnd()
  await ask()
  await ask({ method: 'post', params: new FormData() })
  await ask({ method: 'put', params: {}, ossReq: true }, 'https://storage.quillory.test/appapi/upload')
  const [own, form, outside] = requests.map(({ headers }) => headers)
  expect(own!.get('token')).toBe(StorageManager.userLoginEntity!.token)
  expect(own!.get('appCode')).toBe('sale.app')
  expect(own!.get('content-type')).toBe('application/json;charset=UTF-8')
  expect(own!.get('imei')).toBeNull()
  expect(form!.get('content-type')).toMatch(/^multipart\/form-data; boundary=/)
  expect(outside!.get('token')).toBeNull()
  expect(outside!.get('customUuid')).toBeNull()
})

test('encodes a Chinese device name in the headers', async () => {
  await startBackEnd()
  StorageManager.deviceInfoEntity = DeviceInfoEntity.create({ systemModel: '小米 平板' })
  onTestFinished(() => {
    StorageManager.deviceInfoEntity = null
  })
  await ask()
  expect(decodeURIComponent(requests[0]!.headers.get('systemModel')!)).toBe('小米 平板')
})

test('fires LoginInvalid when the back end rejects the login, but not for requests of an earlier login', async () => {
  await startBackEnd()
  const lost = vi.fn()
  const stop = LoginInvalid.on(lost)
  answerInstead({ path, body: envelope(null, 401, 'token expired') })
  expect((await ask()).failed).toEqual(['请登录', 401])
  expect(lost).toHaveBeenCalledExactlyOnceWith('token expired')

  answerInstead({ path, body: envelope(null, -2), delayMs: 50 })
  const late = ask()
  StorageManager.clearUserDetails()
  expect((await late).failed).toBeUndefined()
  expect(lost).toHaveBeenCalledOnce()
  stop()
})

test('the end of the login cancels reads in flight, but not changes', async () => {
  await startBackEnd()
  const answer = answerLater({ path })
  const reading = ask()
  let hasArrived = false
  const changing = ask({ method: 'post', once: true }).then(() => {
    hasArrived = true
  })
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  endLogin()
  await reading
  expect(hasArrived).toBe(false)
  void answer()
  await changing
})

test('fires CheckVersionUpdate when a response demands a newer version, except for the version check itself', async () => {
  await startBackEnd()
  const insisted = vi.fn()
  const stop = CheckVersionUpdate.on(insisted)
  const body = '{"code":200,"forceUpdate":true}'
  answerInstead({ path: '/publicApi/sys/checkVersion', body })
  await ask({}, '/publicApi/sys/checkVersion')
  expect(insisted).not.toHaveBeenCalled()
  answerInstead({ path, body })
  await ask()
  expect(insisted).toHaveBeenCalledExactlyOnceWith('compelUpdate')
  stop()
})

test('returns the plain body or data for paths without the common envelope', async () => {
  await startBackEnd()
  const shop = '/appapi/mallGoods/searchHot'
  const count = '/appapi/chatHistory/getPageNum'
  const body = '{"code":300,"msg":"m","data":7}'
  answerInstead({ path: shop, body })
  answerInstead({ path: count, body })
  expect((await ask({}, shop)).response).toMatchObject({ code: 300, msg: 'm', body: { data: 7 } })
  expect((await ask({ home: true }, shop)).failed).toEqual(['m', 300])
  expect(await ask({}, count)).toMatchObject({ succeeded: 7, response: { code: 300, msg: 'm' } })
  for (const nothing of [null, []]) {
    answerInstead({ path: count, body: envelope(nothing, 500, '服务器异常') })
    expect(await ask({}, count)).toMatchObject({ failed: ['服务器异常', 500], response: { result: null } })
  }
  answerInstead({ path: count, body: '{"code":500,"msg":{"text":"服务器异常"}}' })
  expect((await ask({}, count)).failed).toEqual(['未知错误', 500]) // an object can't be shown as a message
})
