import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { app } from './app'
import { files } from './files'
import { fileExport } from './files/fileExport'
import { type WechatShare, wechat } from './wechat'

afterEach(() => vi.restoreAllMocks())

const choose = (name: string) => page.getByRole('dialog').getByRole('button', { name }).click()

test.each([
  ['同意', 0, expect.stringMatching(/^\w+\./)],
  ['拒绝', -4, ''],
  ['取消', -2, ''],
])('the response to a login that ends with "%s" contains the `state` of that login', async (choice, errCode, code) => {
  const onResponse = vi.fn()
  onTestFinished(wechat.onResponse(onResponse))
  void wechat.auth('snsapi_userinfo', 'state-1')
  await choose(choice)
  await expect.poll(() => onResponse).toHaveBeenCalledExactlyOnceWith({ kind: 'auth', errCode, code, state: 'state-1' })
})

test('the back end learns of a payment before the app is in the foreground again', async () => {
  const steps: string[] = []
  vi.spyOn(window, 'fetch').mockImplementation(async (_, init) => {
    steps.push(String(init!.body))
    return new Response()
  })
  onTestFinished(app.onLifecycle((lifecycle) => steps.push(lifecycle)))
  onTestFinished(wechat.onResponse(({ kind, errCode }) => steps.push(`${kind} ${errCode}`)))
  const order = { appId: '', partnerId: '', prepayId: 'p1', packageValue: '', nonceStr: '', timeStamp: 0, sign: '', extData: '' }
  const payment = wechat.pay(order)
  await choose('支付成功')
  await payment
  expect(steps).toEqual(['paused', '{"prepayId":"p1"}', 'resumed', 'pay 0'])
})

test('shares a file if the phone accepts it, otherwise its address, and asks for another touch if the last one is too old', async () => {
  const phone = {
    share: vi.fn(async (_: ShareData) => {}),
    canShare: ({ files = [] }: ShareData) => files.every(({ name }) => name.endsWith('.pdf')),
  }
  for (const [name, value] of Object.entries(phone)) Object.defineProperty(navigator, name, { value, configurable: true })
  onTestFinished(() => {
    for (const name of Object.keys(phone)) Reflect.deleteProperty(navigator, name)
  })
  const isActive = vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(true)
  const source = URL.createObjectURL(new Blob(['contract']))
  const file: WechatShare = { kind: 'file', source, scene: 'chat', title: '合同.pdf' }

  await wechat.share(file)
  expect(phone.share.mock.lastCall![0].files![0]!.name).toBe('合同.pdf')
  await wechat.share({ ...file, title: '合同.docx' })
  expect(phone.share).toHaveBeenLastCalledWith({ title: '合同.docx', text: undefined, url: source })

  await files.write('/temp/合同_1798776497108.pdf', 'contract')
  await wechat.share({ ...file, source: '/temp/合同_1798776497108.pdf' })
  expect(phone.share.mock.lastCall![0].files![0]!.name).toBe('合同.pdf')

  const save = vi.spyOn(fileExport, 'save').mockReturnValue()
  phone.share.mockRejectedValueOnce(new DOMException('', 'InvalidStateError')) // the phone's share sheet is already open
  await wechat.share(file)
  expect(save).not.toHaveBeenCalled()
  phone.share.mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  const refusedShare = wechat.share(file)
  await choose('知道了')
  await refusedShare
  expect(save).toHaveBeenCalledExactlyOnceWith(expect.any(File), '合同.pdf')

  isActive.mockReturnValue(false)
  const pendingShare = wechat.share(file)
  await choose('分享')
  await pendingShare
  await wechat.share({ ...file, isWanted: () => false })
  expect(phone.share).toHaveBeenCalledTimes(6)
})
