import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { fileURLToPath } from 'node:url'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright'
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest'
import { buildIfStale } from '../../tools/build.js'
import { findChromium } from '../../tools/chromium.js'
import { appIn, createNoticeOverride, logInAt, phone } from './phone'

const port = 20_000 + (process.pid % 10_000) // so that parallel runs have different ports
const address = `http://localhost:${port}`
let browser: Browser
let stopServer: () => void

beforeAll(async () => {
  buildIfStale()
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport<typeof import('../../stand-in/main')>('./stand-in/main.ts')
  const { server } = module.start(port, { quiet: true })
  stopServer = () => server.close()
  browser = await chromium.launch({ executablePath: findChromium() })
  await fetch(createNoticeOverride(address))
})
afterAll(async () => {
  await browser?.close()
  stopServer?.()
})

const logIn = (context: BrowserContext, mobile: string) => logInAt(address, context, mobile)

test('these tests run with the Content-Security-Policy from SERVER.md', async () => {
  const [, policy] = /Content-Security-Policy "(.*); frame-ancestors/.exec(readFileSync('SERVER.md', 'utf8'))!
  const sentPolicy = (await fetch(address)).headers.get('Content-Security-Policy')
  expect(sentPolicy).toBe(policy!.replace('wss://app.example.com', `ws://localhost:${port} http://127.0.0.1:${port}`))
})

test('a swipe to the right does not leave the page', async () => {
  const context = await browser.newContext(phone)
  const page = await logIn(context, '13800000001')
  const session = await context.newCDPSession(page)
  const touch = (type: string, ...touchPoints: object[]) => session.send('Input.dispatchTouchEvent', { type, touchPoints } as any)
  const swipeRight = async () => {
    await touch('touchStart', { x: 60, y: 300 })
    for (let x = 80; x <= 360; x += 20) await touch('touchMove', { x, y: 300 })
    await touch('touchEnd')
    await page.waitForTimeout(1000)
  }
  const app = await appIn(page)
  await swipeRight()
  expect(await app.openRoutes()).toEqual(['/'])
  for (const name of ['/agentReportStatistics', '/announcement', '/searchCustomers']) {
    await app.open(name)
    await page.waitForTimeout(1000)
    await swipeRight()
    expect(await app.openRoutes()).toEqual(['/', name])
    await app.close()
  }
  await context.close()
})

test('the back key closes a page even if it was never touched', async () => {
  const context = await chromium.launchPersistentContext('', {
    ...phone,
    executablePath: findChromium(),
    channel: 'chromium', // the full browser, because the headless shell has no extensions
    ignoreDefaultArgs: ['--disable-extensions'],
    args: ['--enable-unsafe-extension-debugging'],
  })
  const workerStarted = context.waitForEvent('serviceworker', (worker) => worker.url().startsWith('chrome-extension'))
  const settings = await context.browser()!.newBrowserCDPSession()
  // Loads the extension by a command to the running browser, because Chrome ignores the option `--load-extension`.
  await settings.send('Extensions.loadUnpacked', { path: fileURLToPath(new URL('backButton', import.meta.url)) })
  const backButton = await workerStarted
  await logIn(context, '13800000001')
  for (const [trigger, press] of [
    ['a key', (page: Page) => page.keyboard.press('Tab').then(() => backButton.evaluate('goBack()'))],
    ['a notification', (page: Page) => page.keyboard.press('Escape')], // the browser treats this key like the back key of a phone
  ] as const) {
    const page = await context.newPage()
    await page.goto(`${address}/#/searchCustomers`)
    const { openRoutes } = await appIn(page)
    await expect.poll(openRoutes, { message: trigger }).toEqual(['/', '/searchCustomers'])
    await press(page)
    await expect.poll(openRoutes, { message: trigger }).toEqual(['/'])
  }
  await context.close()
})

test('the back key still closes a page after web pages have added many entries to the browser history', async () => {
  const context = await browser.newContext(phone)
  const page = await logIn(context, '13800000001')
  const app = await appIn(page)
  for (const steps of [60, 3]) {
    await app.open('/searchCustomers')
    await app.open('/webView', { url: `${address}/article/582`, thirdLink: true })
    const webPage = page.frameLocator('iframe').locator('body')
    await webPage.tap()
    await webPage.evaluate((_, count) => {
      for (let step = 0; step < count; step++) history.pushState(step, '')
    }, steps)
    await page.getByRole('button', { name: '返回' }).last().tap()
    await page.waitForTimeout(500)
    await page.goBack()
    await expect.poll(app.openRoutes).toEqual(['/'])
  }
  await context.close()
})

async function textIn(page: Page) {
  await (await appIn(page)).open('/report', 7)
  return page.getByRole('textbox').first()
}

test('text that was just typed survives a reload, and moves to a newer window', async () => {
  const context = await browser.newContext(phone)
  const page = await logIn(context, '13800000001')
  await (await textIn(page)).fill('对方冒充律师')
  await page.reload()
  const textField = await textIn(page)
  expect(await textField.inputValue()).toBe('对方冒充律师')

  const newerPage = await context.newPage()
  await newerPage.goto('about:blank')
  await textField.fill('对方冒充律师，并索要定金')
  await newerPage.goto(address)
  expect(await (await textIn(newerPage)).inputValue()).toBe('对方冒充律师，并索要定金')
  await context.close()
})

test('drafts survive if the user has to log in again because the storage failed', async () => {
  const context = await browser.newContext(phone)
  const closedPage = await logIn(context, '13800000001')
  await (await textIn(closedPage)).fill('对方冒充律师')
  await closedPage.waitForTimeout(500)
  await closedPage.close()
  await context.addInitScript(() => {
    const { open } = IDBFactory.prototype
    IDBFactory.prototype.open = () => {
      IDBFactory.prototype.open = open
      throw new DOMException('', 'UnknownError')
    }
  })
  const page = await logIn(context, '13800000001')
  expect(await (await textIn(page)).inputValue()).toBe('对方冒充律师')
  await context.close()
})

test('if a newer build has removed the code of a page, a retry opens the page in that build', async () => {
  const context = await browser.newContext(phone)
  const reportScript = /\/ReportPage-.*js$/
  await context.route(reportScript, (route) => route.fulfill({ status: 404 }))
  const page = await logIn(context, '13800000001')
  await (await appIn(page)).open('/report', 7)
  const retry = page.getByRole('button', { name: '重试' })
  await retry.waitFor()
  await context.unroute(reportScript)
  await context.route(/\?now=/, async (route) => {
    const site = await route.fetch()
    await route.fulfill({ response: site, body: (await site.text()).replaceAll('/assets/', '/assets/newer-') })
  })
  await Promise.all([page.waitForEvent('load'), retry.click()])
  await page.getByRole('textbox').first().waitFor()
  expect(await (await appIn(page)).openRoutes()).toEqual(['/', '/report'])
  await context.close()
})

test('the app starts offline after a login', async () => {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, locale: 'zh-CN' })
  const page = await logIn(context, '13800000001')
  await page.evaluate(() => navigator.serviceWorker.ready)
  await context.setOffline(true)
  await page.reload()
  await page.getByRole('navigation').getByText('工作台').waitFor()
  await context.setOffline(false)
  await context.close()
})

test('the app runs only in its newest window, and the user stays logged in', async () => {
  const context = await browser.newContext()
  const olderPage = await logIn(context, '13800000002')
  await olderPage.evaluate(() => navigator.serviceWorker.ready)
  await context.setOffline(true)
  const newerPage = await context.newPage()
  await newerPage.goto(address)
  await newerPage.getByRole('navigation').getByText('工作台').waitFor()
  await olderPage.getByRole('button', { name: '已在其他窗口打开' }).click()
  await olderPage.getByRole('navigation').getByText('工作台').waitFor()
  await newerPage.getByText('已在其他窗口打开').waitFor()
  await context.close()
})

/** Opens a page of another origin that browsers treat as the same site, such as a user's file on a neighbouring host. */
async function openNeighbour(context: BrowserContext, body: string) {
  const server = createServer((_request, response) => response.end(`<!doctype html>${body}`)).listen(port + 1)
  onTestFinished(() => void server.close())
  const page = await context.newPage()
  await page.goto(`http://localhost:${port + 1}`)
  return page
}

test('a site that embeds pages of the company can neither receive their messages nor control them', async () => {
  const context = await browser.newContext()
  const page = await openNeighbour(
    context,
    `<script>heard = []; onmessage = ({ data }) => heard.push(data)</script><iframe src="${address}/article/584"></iframe>`,
  )
  const [, article] = page.frames()
  await article!.evaluate(() => {
    const messageArrived = new Promise((resolve) => window.addEventListener('message', resolve))
    Object.assign(window, { messageArrived })
  })
  await page.evaluate(() => window.frames[0]!.postMessage({ call: 'eval', text: 'document.title = "taken"' }, '*'))
  await article!.evaluate(async () => void (await (window as any).messageArrived))
  expect(await article!.title()).toBe('隐私政策')
  expect(await page.evaluate('heard')).toEqual([])
  await context.close()
})

test('another site cannot change the responses of the stand-in', async () => {
  const context = await browser.newContext()
  const neighbour = await openNeighbour(context, '')
  await neighbour.evaluate(async (backEndAddress) => {
    const body = JSON.stringify({ path: '/publicApi/home/domainList', body: 'taken', times: 1 })
    await fetch(`${backEndAddress}/publicApi/standIn/answerInstead`, { method: 'POST', mode: 'no-cors', body })
  }, address)
  expect(await (await fetch(`${address}/publicApi/home/domainList`)).text()).not.toBe('taken')
  await context.close()
})

test('in an iframe the app neither starts nor accepts files, and its own window keeps working', async () => {
  const context = await browser.newContext()
  const page = await logIn(context, '13800000001')
  await page.evaluate(() => navigator.serviceWorker.ready)
  const neighbour = await openNeighbour(
    context,
    `<iframe name="app" src="${address}"></iframe>
    <form target="app" action="${address}/shared-in" method="post" enctype="multipart/form-data"></form>`,
  )
  await neighbour.frameLocator('iframe').getByText('不能在其他页面中打开').waitFor()
  const response = neighbour.waitForResponse(/shared-in/)
  await neighbour.evaluate(() => document.forms[0]!.submit())
  expect((await response).fromServiceWorker()).toBe(false)
  await page.getByRole('navigation').getByText('工作台').waitFor()
  await context.close()
})

test('a first start that cannot load the code shows an error, and can be retried', async () => {
  const page = await browser.newPage()
  await page.route(/\/start-.*js$/, (route) => route.abort())
  await page.goto(address)
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.waitFor()
  await page.unrouteAll()
  await retry.click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await page.getByPlaceholder('请输入手机号').waitFor()
  await page.close()
})

test('the app runs in the oldest supported browser, and shows a message in older ones', async () => {
  const context = await browser.newContext(phone)
  await context.addInitScript(() => {
    const laterFeatures = { withResolvers: Promise, any: AbortSignal, groupBy: Map, canParse: URL, requestIdleCallback: window }
    for (const [name, owner] of Object.entries(laterFeatures)) delete (owner as any)[name]
  })
  await logIn(context, '13800000001')
  await context.close()
  for (const removeFeature of [() => delete (HTMLElement.prototype as any).popover, () => delete (window as any).navigation]) {
    const page = await browser.newPage()
    await page.addInitScript(removeFeature)
    await page.goto(address)
    await page.getByText('浏览器版本过低').waitFor()
    await page.close()
  }
})

test('a message from one phone raises the unread count on another', async () => {
  const pages = await Promise.all(['13800000001', '13800000004'].map(async (mobile) => logIn(await browser.newContext(), mobile)))
  const [salesPage, lawyerPage] = pages as [(typeof pages)[0], (typeof pages)[0]]
  const countUnread = async () => Number((await lawyerPage.getByRole('button', { name: /单聊$/ }).textContent())!.replace(/\D/g, ''))
  await expect.poll(countUnread).toBeGreaterThan(0)
  const countBefore = await countUnread()
  await salesPage.waitForFunction(async () => (await (window as any).app.chat.getLoginUser()).data)
  await salesPage.evaluate(async () => {
    const { chat } = (window as any).app
    const { data } = await chat.createText('您好，客户的材料已经发到群里')
    await chat.sendMessage({
      id: data.id,
      receiver: 'u1004',
      groupID: '',
      priority: 'normal',
      onlineUserOnly: false,
      needReadReceipt: false,
    })
  })
  await expect.poll(countUnread).toBe(countBefore + 1)
})
