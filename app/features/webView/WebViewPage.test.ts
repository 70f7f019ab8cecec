import { beforeAll, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, exampleFile, openApp, sentTo, stubPages, waitUntilLoaded } from '../../../test/app'
import { button } from '../../../test/button'
import { StorageManager } from '../../core/account/StorageManager'
import { JsBackRefreshData } from '../../core/events'
import { navigator, pop, pushNamed } from '../../core/pages/navigator'
import { domains } from '../../core/requests/domains'
import { app, onlineChanged } from '../../platform/app'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { links } from '../../platform/links'
import { reader } from '../../platform/reader'
import { wait } from '../../platform/wait'
import { webView } from '../../platform/webView'
import { ImagePickerManager } from '../../ui/media/ImagePickerManager'
import type { QLYWebViewController } from './QLYWebViewController'

const ownPageUrl = new URL('./testPage.html', import.meta.url).href
const foreignPageUrl = ownPageUrl.replace(location.host, `127.0.0.1:${location.port}`)
const webFrame = page.frameLocator(page.getByTitle('网页'))
const getFrame = () => document.querySelector('iframe')!

beforeAll(app.interceptBackKey)

/** Sends a message as a script of the web page does, once the app has added the channel to the page. */
async function sendToApp(channel: string, message: unknown) {
  const channels = () => getFrame().contentWindow as unknown as Record<string, { postMessage(text: string): void } | undefined>
  await expect.poll(() => channels()[channel]).toBeDefined()
  channels()[channel]!.postMessage(JSON.stringify(message))
}

async function openWebPage(args: object) {
  await openApp('/searchCustomers')
  void pushNamed('/webView', { args })
  const title = 'title' in args ? String(args.title) : '网页'
  await expect.element(page.getByTitle(title)).toBeInTheDocument()
  await expect.element(page.getByText('请稍后')).not.toBeInTheDocument()
}

test("the company's own page gets the user's token, and the exact name of an uploaded file", async () => {
  await openWebPage({ url: ownPageUrl })
  await expect.element(webFrame.getByText(StorageManager.userLoginEntity!.token!)).toBeVisible()

  const name = `it's "a" \\ 合同.pdf`
  await files.write('/temp/a.pdf', 'pdf')
  const pick = vi.spyOn(ImagePickerManager, 'selectFileOrImage')
  pick.mockResolvedValue({ path: '/temp/a.pdf', name, size: 3, mime: 'application/pdf', kind: 'file' })
  await sendToApp('uploadFileFromFlutter', { returnFunName: 'show', type: 1 })
  await sendToApp('uploadFileFromFlutter', { returnFunName: 'show', type: '1', uploadType: 'image' })
  await expect.poll(() => getFrame().contentDocument!.querySelector('#answer')!.textContent).not.toBe('')
  const result = JSON.parse(getFrame().contentDocument!.querySelector('#answer')!.textContent!)
  expect(result).toEqual({ fileName: name, fileUrl: expect.stringContaining('/stand-in-files/public/') })
  expect(sentTo('/appapi/common/upload')).toHaveLength(1)
  expect(pick.mock.calls).toEqual([[{ onlyImage: false }], [{ onlyImage: true }]])
})

test('a double tap on an upload button opens only one picker', async () => {
  await openWebPage({ url: ownPageUrl })
  const message = { returnFunName: 'show', type: '2' }
  await sendToApp('uploadFileFromFlutter', message)
  await sendToApp('uploadFileFromFlutter', message)
  await button('取消').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('the page shows an error while offline, and loads when back online', async () => {
  const onLine = vi.spyOn(window.navigator, 'onLine', 'get').mockReturnValue(false)
  await openApp('/webView', { args: { url: ownPageUrl } })
  await expect.element(page.getByText('网络异常，请检查您的网络')).toBeVisible()
  await expect.element(page.getByTitle('网页')).toBeInTheDocument()
  onLine.mockReturnValue(true)
  onlineChanged.fire(true)
  await expect.element(webFrame.getByText(StorageManager.userLoginEntity!.token!)).toBeVisible()
  await expect.element(page.getByText('网络异常，请检查您的网络')).not.toBeInTheDocument()
})

test('a retry just before the phone is back online creates only one frame', async () => {
  const onLine = vi.spyOn(window.navigator, 'onLine', 'get').mockReturnValue(false)
  await openApp('/webView', { args: { url: ownPageUrl } })
  const retryButton = button('获取失败，点击重试')
  await expect.element(retryButton).toBeVisible()
  const { promise: delay, resolve: endDelay } = Promise.withResolvers<void>()
  const { create } = webView
  vi.spyOn(webView, 'create').mockImplementationOnce((options) => delay.then(() => create(options)))
  await retryButton.click()
  onLine.mockReturnValue(true)
  onlineChanged.fire(true)
  endDelay()
  await expect.element(webFrame.getByText(StorageManager.userLoginEntity!.token!)).toBeVisible()
  expect(document.querySelectorAll('iframe')).toHaveLength(1)
})

test.each([
  ['host that does not respond', 'http://localhost:9/h5/582'],
  ['gateway without a back end', `${location.origin}/appapi/h5/582`],
])('a %s is shown as a network error, and the page can be reloaded', async (_, url) => {
  vi.spyOn(domains, 'isCompanyUrl').mockReturnValue(true)
  await openApp('/webView', { args: { url }, before: () => answerInstead({ path: '/appapi/h5/582', status: 502 }) })
  await expect.element(page.getByText('网络异常，请检查您的网络')).toBeVisible()
  const isReachable = vi.spyOn(http, 'isReachable').mockResolvedValue(true)
  await button('获取失败，点击重试').click()
  await expect.poll(() => isReachable).toHaveBeenCalledExactlyOnceWith(url)
  await expect.element(page.getByText('网络异常，请检查您的网络')).not.toBeInTheDocument()
})

test('a loaded page stays even if the check of the previous page fails late', async () => {
  const { promise, resolve } = Promise.withResolvers<boolean>()
  const isReachable = vi.spyOn(http, 'isReachable').mockReturnValueOnce(promise).mockResolvedValue(true)
  vi.spyOn(domains, 'isCompanyUrl').mockReturnValue(true)
  await openApp('/webView', { args: { url: `${location.origin}/none` } })
  await expect.poll(() => isReachable).toHaveBeenCalledTimes(1)
  getFrame().contentWindow!.location.search = '?next'
  await expect.poll(() => isReachable).toHaveBeenCalledTimes(2)
  resolve(false)
  await wait(100)
  await expect.element(page.getByText('网络异常，请检查您的网络')).not.toBeInTheDocument()
})

test("only the company's own web pages can make phone calls, however they were opened", async () => {
  const dial = vi.spyOn(links, 'dial').mockReturnValue()
  await openWebPage({ url: `${foreignPageUrl}?dials` })
  await wait(300)
  expect(dial).not.toHaveBeenCalled()
  void pushNamed('/webView', { args: { url: `${ownPageUrl}?dials`, thirdLink: true }, preventDuplicates: false })
  await expect.poll(() => dial).toHaveBeenCalledExactlyOnceWith('13900000000')
})

test("a third-party page always has a title bar, even after a link on the company's own page", async () => {
  await openWebPage({ url: foreignPageUrl })
  await expect.element(page.getByRole('heading', { name: new URL(foreignPageUrl).host })).toBeVisible()
  expect(getFrame().allow).not.toContain('fullscreen')
  pop()
  await openWebPage({ url: ownPageUrl })
  await expect.element(webFrame.getByText(StorageManager.userLoginEntity!.token!)).toBeVisible()
  expect(page.getByRole('heading').elements()).toEqual([])
  getFrame().contentWindow!.location.href = foreignPageUrl
  await expect.element(page.getByRole('heading', { name: '外部网页' })).toBeVisible()
  await button('返回').last().click()
  await expect.element(webFrame.getByText(StorageManager.userLoginEntity!.token!)).toBeVisible()
  await expect.element(page.getByRole('heading')).not.toBeInTheDocument()
})

test('a page can open documents and create a visit, and invalid messages are ignored', async () => {
  await openWebPage({ url: ownPageUrl })
  await sendToApp('openFlutterOutbound', '没有对象')
  const openDocument = vi.spyOn(reader, 'open').mockResolvedValue()
  const fileUrl = exampleFile('法律服务合同.pdf')
  await sendToApp('openFileFromFlutter', { fileUrl, fileName: '合同_二稿.doc' })
  await expect.poll(() => openDocument).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^\/temp\/合同_\d+\.pdf$/), '合同_二稿.doc')
  await sendToApp('openFileFromFlutter', { fileUrl, fileName: 5001 })
  await sendToApp('openFileFromFlutter', { fileUrl, fileName: 5001 })
  await expect.poll(() => openDocument).toHaveBeenLastCalledWith(expect.stringMatching(/^\/temp\/5001_\d+\.pdf$/), '5001.pdf')
  await waitUntilLoaded()
  expect(openDocument).toHaveBeenCalledTimes(2)

  stubPages('/createVisit')
  await sendToApp('openFlutterOutbound', { mobile: '13900000000', userType: '个人', intentionLevelStr: 'A', id: 5001 })
  const customer = { mobile: '13900000000', name: '13900000000', userType: '个人', intentionLevel: 'A', id: 5001 }
  await expect.poll(() => navigator.routes.at(-1)).toMatchObject({ name: '/createVisit', args: customer })
})

test('goes back page by page and then closes, and refreshes lists only if the web page asked the app to go back', async () => {
  await openWebPage({ url: ownPageUrl })
  const refresh = vi.fn()
  const stopListening = JsBackRefreshData.on(refresh)
  await webFrame.getByRole('link', { name: '下一页' }).click()
  const [controller] = navigator.routes.at(-1)!.controllers.values() as Iterable<QLYWebViewController>
  await expect.poll(() => controller!.view!.canGoBack()).toBe(true)
  await button('返回').last().click()
  await expect.poll(() => getFrame().contentWindow!.location.search).toBe('')
  expect(refresh).not.toHaveBeenCalled()

  await sendToApp('backFlutter', {})
  await expect.poll(() => refresh).toHaveBeenCalledOnce()
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])
  stopListening()
})

test.each([
  [{ url: `${ownPageUrl}?/v3/vip` }, '支付'],
  [{ url: ownPageUrl, thirdLink: true, share: false }, 'Quillory'],
  [{ url: ownPageUrl, thirdLink: true, title: '付款码', isShare: true }, '付款码'],
])('a web page opened with %o has the title %s', async (args, title) => {
  await openWebPage(args)
  await expect.element(page.getByRole('heading', { name: title })).toBeVisible()
  expect(button('分享到朋友圈').elements()).toHaveLength('share' in args ? 1 : 0)
})
