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

async function requestItems(options: Parameters<typeof QLYNetwork.request>[2] = {}, requestPath = path) {
  const onFail = vi.fn()
  const response = await QLYNetwork.request(list(Item), requestPath, { ...options, onFail })
  return { response, result: response.succeeded ? response.result : undefined, failure: onFail.mock.calls[0] }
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
])('returns the data, or the error to show, for a response with %s', async (_case, body, result, failure) => {
  await startBackEnd()
  answerInstead({ path, body })
  expect(await requestItems()).toMatchObject({ result, failure })
})

test.each([
  [404, '', '接口地址不存在'],
  [400, '{"msg":"参数错误"}', '参数错误'],
  [401, 'Unauthorized', '服务器异常，请稍后重试'],
  [413, '<html></html>', '文件过大'],
  [500, 'Internal Server Error', '服务器异常，请稍后重试'],
  [202, '{"msg":"处理中"}', '处理中'],
])('shows a message that explains the HTTP status %d', async (status, body, message) => {
  await startBackEnd()
  answerInstead({ path, status, body })
  expect((await requestItems({ isChange: true })).failure).toEqual([message, -1])
})

test('retries a read once, with the token it started with, but never a request with `isChange`', async () => {
  await startBackEnd()
  const { token } = StorageManager.userLoginEntity!
  answerInstead({ path, status: 502, times: 1 })
  answerInstead({ path: '/appapi/pay', status: 502, times: 1 })
  vi.useFakeTimers({ toFake: ['setTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 200 })
  const pendingRequest = requestItems({ method: 'post' })
  await StorageManager.updateUser({ token: 'of the next one' })
  await pendingRequest
  expect((await requestItems({ method: 'post', isChange: true }, '/appapi/pay')).failure).toEqual(['服务器异常，请稍后重试', -1])
  vi.useRealTimers()
  expect(requests.filter((request) => request.path === path).map(({ headers }) => headers.get('token'))).toEqual([token, token])
  expect(sentTo('/appapi/pay')).toHaveLength(1)
})

test('a change without a response succeeds if hasHappened confirms it, and fails if hasHappened times out', async () => {
  await startBackEnd()
  answerInstead({ path, status: 502 })
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const confirmSlowly = vi.fn(() => wait(9000).then(() => true))
  const neverRespond = vi.fn(() => new Promise<boolean>(() => {}))
  const outcomes = [confirmSlowly, neverRespond].map((hasHappened) => requestItems({ method: 'post', isChange: true, hasHappened }))
  await vi.waitFor(() => expect(neverRespond).toHaveBeenCalled())
  await vi.advanceTimersByTimeAsync(15_000)
  const [confirmedOutcome, timedOutOutcome] = await Promise.all(outcomes)
  expect(confirmedOutcome!.response.code).toBe(200)
  expect(timedOutOutcome!.failure).toEqual(['服务器异常，请稍后重试', -1])
})

test.each([
  ['a temporary failure is retried once, and then on another domain', 503, 2, ['first', 'first', 'second']],
  ['a permanent server error is retried on another domain at once', 501, 1, ['first', 'second']],
  ['a refused request is not retried', 403, 1, ['first']],
  ['a file that is too large is not sent again', 413, 1, ['first']],
  ['an unexpected success status causes no retry', 202, 1, ['first']],
])('%s', async (_what, status, times, expectedHosts) => {
  const world = await startBackEnd()
  world.origins[1] = 'https://second.quillory.test'
  await domains.refresh()
  answerInstead({ path, status, times })
  await requestItems()
  const hostNames = { [location.host]: 'first', 'second.quillory.test': 'second' }
  expect(requests.filter((request) => request.path === path).map(({ host }) => hostNames[host])).toEqual(expectedHosts)
  expect(new URL(domains.baseUrl).host).toBe(expectedHosts.includes('second') ? 'second.quillory.test' : location.host)
})

test('a request keeps its headers when a new domain list no longer contains its host', async () => {
  const world = await startBackEnd()
  const onLoginInvalid = vi.fn()
  const stopListening = LoginInvalid.on(onLoginInvalid)
  world.origins = ['https://main.quillory.test', 'https://spare.quillory.test']
  world.sites.pages = 'https://pages.quillory.test'
  const noticesPath = '/appapi/notice/list'
  answerInstead({ path: noticesPath, status: 502, times: 1 })
  const pendingRequest = requestItems({ method: 'post', params: {} }, noticesPath)
  await domains.refresh()
  expect(domains.isCompanyUrl(location.origin)).toBe(false)
  expect((await pendingRequest).response.code).toBe(200)

  expect((await requestItems({}, location.origin + noticesPath)).failure).toEqual(['登录已失效', 401])
  expect(onLoginInvalid).not.toHaveBeenCalled()
  stopListening()
})

test('sends the login token only to the hosts of the back end', async () => {
  await startBackEnd()
  await requestItems()
  await requestItems({ method: 'post', params: new FormData() })
  await requestItems({ method: 'put', params: {}, ossReq: true }, 'https://storage.quillory.test/appapi/upload')
  const [jsonHeaders, formHeaders, storageHeaders] = requests.map(({ headers }) => headers)
  expect(jsonHeaders!.get('token')).toBe(StorageManager.userLoginEntity!.token)
  expect(jsonHeaders!.get('appCode')).toBe('sale.app')
  expect(jsonHeaders!.get('content-type')).toBe('application/json;charset=UTF-8')
  expect(jsonHeaders!.get('imei')).toBeNull()
  expect(formHeaders!.get('content-type')).toMatch(/^multipart\/form-data; boundary=/)
  expect(storageHeaders!.get('token')).toBeNull()
  expect(storageHeaders!.get('customUuid')).toBeNull()
})

test('encodes a Chinese device name in the headers', async () => {
  await startBackEnd()
  StorageManager.deviceInfoEntity = DeviceInfoEntity.create({ systemModel: '小米 平板' })
  onTestFinished(() => {
    StorageManager.deviceInfoEntity = null
  })
  await requestItems()
  expect(decodeURIComponent(requests[0]!.headers.get('systemModel')!)).toBe('小米 平板')
})

test('fires LoginInvalid when the back end rejects the login, but not for requests of an earlier login', async () => {
  await startBackEnd()
  const onLoginInvalid = vi.fn()
  const stopListening = LoginInvalid.on(onLoginInvalid)
  answerInstead({ path, body: envelope(null, 401, 'token expired') })
  expect((await requestItems()).failure).toEqual(['请登录', 401])
  expect(onLoginInvalid).toHaveBeenCalledExactlyOnceWith('token expired')

  answerInstead({ path, body: envelope(null, -2), delayMs: 50 })
  const lateRequest = requestItems()
  StorageManager.clearUserDetails()
  expect((await lateRequest).failure).toBeUndefined()
  expect(onLoginInvalid).toHaveBeenCalledOnce()
  stopListening()
})

test('the end of the login cancels reads in flight, but not changes', async () => {
  await startBackEnd()
  const respond = answerLater({ path })
  const readRequest = requestItems()
  let hasArrived = false
  const changeRequest = requestItems({ method: 'post', isChange: true }).then(() => {
    hasArrived = true
  })
  await expect.poll(() => sentTo(path)).toHaveLength(2)
  endLogin()
  await readRequest
  expect(hasArrived).toBe(false)
  void respond()
  await changeRequest
})

test('fires CheckVersionUpdate when a response demands a newer version, except for the version check itself', async () => {
  await startBackEnd()
  const onVersionCheck = vi.fn()
  const stopListening = CheckVersionUpdate.on(onVersionCheck)
  const body = '{"code":200,"forceUpdate":true}'
  answerInstead({ path: '/publicApi/sys/checkVersion', body })
  await requestItems({}, '/publicApi/sys/checkVersion')
  expect(onVersionCheck).not.toHaveBeenCalled()
  answerInstead({ path, body })
  await requestItems()
  expect(onVersionCheck).toHaveBeenCalledExactlyOnceWith('compelUpdate')
  stopListening()
})

test('returns the plain body or data for paths without the common envelope', async () => {
  await startBackEnd()
  const shopPath = '/appapi/mallGoods/searchHot'
  const countPath = '/appapi/chatHistory/getPageNum'
  const body = '{"code":300,"msg":"m","data":7}'
  answerInstead({ path: shopPath, body })
  answerInstead({ path: countPath, body })
  expect((await requestItems({}, shopPath)).response).toMatchObject({ code: 300, msg: 'm', body: { data: 7 } })
  expect((await requestItems({ home: true }, shopPath)).failure).toEqual(['m', 300])
  expect(await requestItems({}, countPath)).toMatchObject({ result: 7, response: { code: 300, msg: 'm' } })
  for (const emptyData of [null, []]) {
    answerInstead({ path: countPath, body: envelope(emptyData, 500, '服务器异常') })
    expect(await requestItems({}, countPath)).toMatchObject({ failure: ['服务器异常', 500], response: { result: null } })
  }
  answerInstead({ path: countPath, body: '{"code":500,"msg":{"text":"服务器异常"}}' })
  expect((await requestItems({}, countPath)).failure).toEqual(['未知错误', 500]) // `msg` is an object, which can't be shown
})
