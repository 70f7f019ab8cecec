import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { app } from '../app'
import { connectPage } from './connectPage'
import { FrameHistory } from './FrameHistory'
import { type WebView, webView } from './index'

const ownPage = `http://127.0.0.1:${location.port}/app/platform/webView/testPage.html`
const otherPage = new URL('/app/platform/webView/testPage.html', location.href).href
const content = page.frameLocator(page.getByTitle('网页'))

let close = () => {}
afterEach(() => {
  close()
  close = () => {}
  return FrameHistory.forgotten
})

async function open(url: string) {
  const heard = vi.fn()
  const onPageFinished = vi.fn()
  const view = await webView.create({ channels: { heard }, trusts: (origin) => origin === new URL(ownPage).origin, onPageFinished })
  close = () => view.dispose()
  view.element.title = '网页'
  void view.load(url)
  void view.setUserAgent('token-1')
  document.body.append(view.element)
  await expect.poll(() => onPageFinished).toHaveBeenCalledOnce()
  return { view, heard, onPageFinished }
}

test("the company's own page gets the token, can use the channels, and receives texts unchanged", async () => {
  const { view, heard } = await open(ownPage)
  await expect.poll(() => heard).toHaveBeenCalledTimes(2)
  const { origin } = new URL(ownPage)
  expect(heard.mock.calls).toEqual([
    ['begun', origin],
    ['token-1', origin],
  ])

  const messageText = JSON.stringify({ fileName: `it's "a" \\ b\u2028.pdf` })
  await view.call('alert(1);show', 'glued into script')
  await view.call('eval', 'heard.postMessage("run")')
  await view.call('show', 'for another page', 'https://elsewhere.example')
  await view.call('show', messageText)
  await expect.poll(() => heard).toHaveBeenCalledTimes(3)
  expect(heard).toHaveBeenLastCalledWith(messageText, origin)

  void view.load(otherPage)
  await expect.poll(() => view.isOwnPage).toBe(false)
})

test('any other page gets neither token nor channels', async () => {
  const { view, heard } = await open(otherPage)
  const onMessage = vi.fn()
  view.element.contentWindow!.addEventListener('message', onMessage)
  await view.call('show', 'answer')
  view.element.contentWindow!.postMessage({}, '*')
  await expect.poll(() => onMessage).toHaveBeenCalledOnce()
  expect(onMessage.mock.calls[0]![0].data).toEqual({})
  expect(heard).not.toHaveBeenCalled()
})

test.each(['quick', 'slow'])('recognises a page of the company right after another page, with a %s load', async (speed) => {
  const { view, onPageFinished } = await open(otherPage)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  void view.load(otherPage)
  await new Promise((resolve) => view.element.addEventListener('load', resolve, { once: true }))
  void view.load(`${ownPage}?${speed}`)
  while (!view.isOwnPage) await new Promise((resolve) => window.addEventListener('message', resolve, { once: true }))
  vi.runAllTimers()
  vi.useRealTimers()
  await expect.poll(() => onPageFinished).toHaveBeenCalledTimes(3)
  expect(view.isOwnPage).toBe(true)
})

async function openNextPage(view: WebView) {
  await content.getByRole('link', { name: '下一页' }).click()
  await expect.poll(() => view.currentUrl()).toBe(`${ownPage}?second`)
}

test('a web view goes back through its pages, and leaves no history entries behind', async () => {
  const onBack = vi.fn(() => true)
  const unsubscribe = app.onBack(onBack)
  history.pushState(1, '')
  const { view } = await open(ownPage)
  expect(await view.canGoBack()).toBe(false)
  await openNextPage(view)
  await expect.poll(() => view.canGoBack()).toBe(true)
  await view.goBack()
  await expect.poll(() => view.currentUrl()).toBe(ownPage)
  expect(await view.canGoBack()).toBe(false)

  await openNextPage(view)
  const { key } = navigation.currentEntry!
  view.dispose()
  await expect.poll(() => history.state === 1 && navigation.currentEntry!.key !== key).toBe(true)
  expect(onBack).not.toHaveBeenCalled()
  history.back()
  await expect.poll(() => onBack).toHaveBeenCalledOnce()
  unsubscribe()
})

test('a web view can go back even if it has replaced another one', async () => {
  history.pushState(1, '')
  for (const _ of ['first', 'next']) {
    close()
    const { view } = await open(ownPage)
    await openNextPage(view)
    await expect.poll(() => view.canGoBack()).toBe(true)
  }
})

test('a page accepts calls only from the app, even if another site embeds it', () => {
  const show = vi.fn()
  Object.assign(window, { show })
  connectPage({ app: location.origin, channels: [], functions: ['show'] })
  for (const origin of ['https://elsewhere.example', location.origin])
    window.dispatchEvent(new MessageEvent('message', { origin, data: { call: 'show', text: origin } }))
  expect(show.mock.calls).toEqual([[location.origin]])
})
