import { type Browser, type BrowserContext, chromium } from 'playwright'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { buildIfStale } from '../../tools/build.js'
import { findChromium } from '../../tools/chromium.js'

const port = 8091
const address = `http://localhost:${port}`
let browser: Browser
let stop: () => void

beforeAll(async () => {
  buildIfStale()
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport<typeof import('../../stand-in/main')>('./stand-in/main.ts')
  const { server } = module.start(port, { quiet: true })
  stop = () => server.close()
  browser = await chromium.launch({ executablePath: findChromium() })
})
afterAll(async () => {
  await browser?.close()
  stop?.()
})

async function logIn(context: BrowserContext, phone: string) {
  const page = await context.newPage()
  await page.goto(address)
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await page.getByPlaceholder('请输入手机号').fill(phone)
  await page.getByPlaceholder('请输入密码').fill('quillory123')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('navigation').getByText('工作台').waitFor()
  return page
}

test('a user logs in, and finds the app again without a network', async () => {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, locale: 'zh-CN' })
  const page = await logIn(context, '13800000001')
  await page.evaluate(() => navigator.serviceWorker.ready)
  await context.setOffline(true)
  await page.reload()
  await page.getByRole('navigation').getByText('工作台').waitFor()
  await context.setOffline(false)
  await context.close()
})

test('the app works in its newest window, and the user stays logged in', async () => {
  const context = await browser.newContext()
  const older = await logIn(context, '13800000002')
  await older.evaluate(() => navigator.serviceWorker.ready)
  await context.setOffline(true)
  const newer = await context.newPage()
  await newer.goto(address)
  await newer.getByRole('navigation').getByText('工作台').waitFor()
  await older.getByRole('button', { name: '已在其他窗口打开' }).click()
  await older.getByRole('navigation').getByText('工作台').waitFor()
  await newer.getByText('已在其他窗口打开').waitFor()
  await context.close()
})

test.each(['js', 'css'])('a first start whose %s does not come says so, and can be tried again', async (kind) => {
  const page = await browser.newPage()
  await page.route(new RegExp(`/start-.*${kind}$`), (route) => route.abort())
  await page.goto(address)
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.waitFor()
  await page.unrouteAll()
  await retry.click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await page.getByPlaceholder('请输入手机号').waitFor()
  await page.close()
})

test('a message from one phone raises the unread count on another', async () => {
  const phones = await Promise.all(['13800000001', '13800000004'].map(async (phone) => logIn(await browser.newContext(), phone)))
  const [sales, lawyer] = phones as [(typeof phones)[0], (typeof phones)[0]]
  const unread = async () => Number((await lawyer.getByRole('button', { name: /单聊$/ }).textContent())!.replace(/\D/g, ''))
  await expect.poll(unread).toBeGreaterThan(0)
  const before = await unread()
  await sales.evaluate(async () => {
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
  await expect.poll(unread, { timeout: 10_000 }).toBe(before + 1)
})
