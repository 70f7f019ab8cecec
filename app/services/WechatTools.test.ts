import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { shownToasts, startBackEnd } from '../../test/app'
import { StorageManager } from '../core/account/StorageManager'
import { alipay } from '../platform/alipay'
import { wechat, wechatResponses } from '../platform/wechat'
import { PayOrderEntity } from '../records/orders'
import { AliTools } from './AliTools'
import { WechatTools } from './WechatTools'

const response = { kind: 'auth', errCode: 0, code: 'code-1', state: '' } as const

beforeEach(async () => void (await startBackEnd()))
afterEach(() => void vi.restoreAllMocks())

test('only the latest login gets a code, and earlier ones end without a code', async () => {
  vi.spyOn(wechat, 'register').mockResolvedValueOnce(false)
  expect(await WechatTools.wechatLogin()).toBeNull()
  expect(shownToasts()).toEqual(['注册失败，请重试'])

  const auth = vi.spyOn(wechat, 'auth').mockResolvedValue()
  const [olderLogin, newerLogin] = [WechatTools.wechatLogin(), WechatTools.wechatLogin()]
  await expect.poll(() => auth.mock.calls.length).toBe(2)
  const [[, oldState], [, state]] = auth.mock.calls as [[string, string], [string, string]]
  expect(oldState).not.toBe(state)

  wechatResponses.fire({ ...response, state: oldState, code: 'stale' })
  wechatResponses.fire({ ...response, state: '', code: 'foreign' })
  wechatResponses.fire({ ...response, state })
  expect([await olderLogin, await newerLogin]).toEqual([null, 'code-1'])
})

test.each([
  [-2, '取消登录'],
  [-4, '拒绝登录'],
  [-1, '登录失败'],
])('a login that ends with code %i shows a message', async (errCode, text) => {
  vi.spyOn(wechat, 'auth').mockImplementation(async (_, state) => wechatResponses.fire({ ...response, errCode, code: '', state }))
  expect(await WechatTools.wechatLogin()).toBeNull()
  await expect.poll(shownToasts).toEqual([text])
})

test('an earlier login is reused until it expires, unless a fresh one is required', async () => {
  const auth = vi.spyOn(wechat, 'auth').mockImplementation(async (_, state) => wechatResponses.fire({ ...response, state }))
  StorageManager.wechatAccessToken = 'token'
  StorageManager.wechatAccessTokenExpire = Date.now() / 1000 + 60
  expect(await WechatTools.wechatLogin()).toBe('')
  expect(auth).not.toHaveBeenCalled()
  expect(await WechatTools.wechatLogin({ fresh: true })).toBe('code-1')
  StorageManager.wechatAccessTokenExpire = Date.now() / 1000 - 60
  expect(await WechatTools.wechatLogin()).toBe('code-1')
})

test('a payment sends the data of the order, and resolves to whether it was paid', async () => {
  const pay = vi.spyOn(wechat, 'pay').mockImplementation(async () => wechatResponses.fire({ ...response, kind: 'pay' }))
  const isPaid = await WechatTools.wechatPay(
    PayOrderEntity.create({ appId: 'wx1', packageValue: 'Sign=WXPay', package: 'other', timeStamp: '17x' }),
  )
  expect(pay.mock.calls[0]![0]).toEqual({
    appId: 'wx1',
    partnerId: '',
    prepayId: '',
    packageValue: 'Sign=WXPay',
    nonceStr: '',
    timeStamp: 0,
    sign: '',
    extData: '',
  })
  expect([isPaid, shownToasts()]).toEqual([true, []])

  pay.mockImplementation(async () => wechatResponses.fire({ ...response, kind: 'pay', errCode: -2 }))
  expect([await WechatTools.wechatPay(null), shownToasts()]).toEqual([false, []])
})

test.each([
  ['9000', '', true, null],
  ['8000', '正在处理中', true, null],
  ['6001', '支付已取消', false, '支付已取消'],
  ['4000', '', false, null],
])('for the Alipay status %s with the text "%s", `pay` resolves to %s', async (resultStatus, memo, isPaid, text) => {
  vi.spyOn(alipay, 'pay').mockResolvedValue({ resultStatus, memo })
  expect(await AliTools.pay(null)).toBe(isPaid)
  expect(shownToasts()).toEqual(text ? [text] : [])
})

test.each([
  ['https://doc.example/files/a.pdf?Expires=1', undefined, 'Quillory.pdf'],
  ['https://files.example/a.docx', '合同', '合同.docx'],
  ['https://files.example/a.jpeg', '身份证', '身份证(图片).jpeg'],
  ['https://files.example/A.PDF', '合同', '合同'],
  ['/sdcard/download/a.pdf', '合同.v2', '合同.v2'],
])('%s with the title %s is shared as "%s"', async (source, title, expected) => {
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  await WechatTools.wechatShareFile(source, { title })
  expect(share.mock.calls[0]![0]).toMatchObject({ kind: 'file', scene: 'chat', source, title: expected })
})
