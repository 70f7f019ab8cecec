import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { createServer, type Server } from 'node:https'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { getRequestListener } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { type Browser, chromium, type Page } from 'playwright'
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { findChromium } from '../../tools/chromium.js'
import { appIn, createNoticeOverride, logInAt, phone } from './phone'

/** The paths that each server responds to. The app's server has nothing but the app's files. */
const paths = {
  app: /^/,
  backEnd: /^\/(appapi|publicApi)\//,
  spare: /^\/(appapi|publicApi)\//,
  pages: /^\/(article|h5|agent|echarts|invite_download)\b/,
  files: /^\/(stand-in-files|chat\/files)\b/,
}
type Site = keyof typeof paths

const folder = mkdtempSync(join(tmpdir(), 'own-addresses-'))
const app = new Hono().use(serveStatic({ root: folder, onFound: (_file, context) => context.header('Content-Security-Policy', policy()) }))
let standIn: ReturnType<typeof import('../../stand-in/server').createStandIn>
const addresses = {} as Record<Site, string>
const servers: Server[] = []
const failingSites = new Set<Site>()
let browser: Browser

/** The Content-Security-Policy from SERVER.md, with all addresses added. */
function policy() {
  const [, policyForOneAddress] = /Content-Security-Policy "(.*)"/.exec(readFileSync('SERVER.md', 'utf8'))!
  const allAddresses = Object.values(addresses).join(' ')
  return policyForOneAddress!
    .replace(/(img|media|connect)-src 'self'/g, `$& ${allAddresses}`)
    .replace('wss://app.example.com', addresses.backEnd.replace('https', 'wss'))
}

function respondAt(site: Site, request: Request) {
  if (failingSites.has(site)) return new Response('', { status: 502 })
  if (request.url.endsWith('/h5/moved')) return Response.redirect(`${addresses.pages.replace('localhost', '127.0.0.1')}/h5/584`)
  if (!paths[site].test(new URL(request.url).pathname)) return new Response('', { status: 404 })
  return (site === 'app' ? app : standIn).fetch(request)
}

/** Uses https, because otherwise the app trusts no web pages from other addresses. */
async function openSite(site: Site) {
  const certificate = readFileSync(new URL('localhost.pem', import.meta.url))
  const server = createServer(
    { key: certificate, cert: certificate },
    getRequestListener((request) => respondAt(site, request)),
  )
  if (site === 'backEnd') server.on('upgrade', (...args) => standIn.handleUpgrade(...args))
  servers.push(server)
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  addresses[site] = `https://localhost:${(server.address() as AddressInfo).port}`
}

/** Builds the app for these addresses. */
async function build() {
  const { backEnd, pages, files } = addresses
  vi.stubEnv('NODE_ENV', 'production')
  vi.stubEnv('VITE_CHAT_ADDRESS', `${backEnd.replace('https', 'wss')}/chat`)
  vi.stubEnv('VITE_PUBLIC_FILE_HOST', `${files}/stand-in-files/`)
  vi.stubEnv('VITE_PRIVATE_FILE_HOST', `${files}/stand-in-files/private/`)
  const result = [
    { bizType: 1, level: 1, domainUrl: backEnd },
    { bizType: 2, level: 1, domainUrl: pages },
    { bizType: 4, level: 1, domainUrl: pages },
  ]
  const domains = { name: 'domains', load: (id: string) => (id.endsWith('/domain.json') ? JSON.stringify({ result }) : null) }
  const vite = await import('vite')
  await vite.build({ mode: 'development', logLevel: 'error', plugins: [domains], build: { outDir: folder, emptyOutDir: true } })
  vi.unstubAllEnvs()
}

beforeAll(async () => {
  await Promise.all((Object.keys(paths) as Site[]).map(openSite))
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport<typeof import('../../stand-in/server')>('./stand-in/server.ts')
  standIn = module.createStandIn(addresses.backEnd, undefined, addresses)
  await standIn.fetch(createNoticeOverride(addresses.backEnd))
  await build()
  browser = await chromium.launch({ executablePath: findChromium(), args: ['--ignore-certificate-errors'] })
})
afterAll(async () => {
  await browser?.close()
  for (const server of servers) server.close()
  rmSync(folder, { recursive: true, force: true })
})

/** Collects the URLs of failed requests: with wrong addresses, or blocked by the policy or the server. */
function listenForFailures(page: Page) {
  const failedUrls: string[] = []
  page.on('response', (response) => response.status() >= 400 && failedUrls.push(response.url()))
  page.on('requestfailed', (request) => request.failure()?.errorText !== 'net::ERR_ABORTED' && failedUrls.push(request.url()))
  return failedUrls
}

async function pickPicture(page: Page, button: string) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.getByRole('button', { name: button }).click()])
  await chooser.setFiles('public/icons/icon-192.png')
}

test('web pages, files and chats can each have their own address', async () => {
  const context = await browser.newContext(phone)
  const page = await logInAt(addresses.app, context, '13800000001')
  const failed = listenForFailures(page)
  const appPages = await appIn(page)

  await appPages.open('/webView', { url: `${addresses.pages}/agent/client_details/5001` })
  await page.frameLocator('iframe[title=网页]').getByRole('button', { name: '查看服务合同' }).click()
  const contract = page.getByRole('dialog', { name: '文档' })
  await contract.getByText('一、乙方为甲方提供').waitFor()
  await contract.getByRole('button', { name: '返回' }).click()
  await appPages.close()

  await appPages.open('/webView', { url: `${addresses.pages}/h5/moved` })
  await page.frameLocator('iframe[title=网页]').getByRole('article').waitFor()
  await appPages.close()

  await appPages.open('/complaints')
  await page.getByRole('textbox').fill('图片打不开')
  await pickPicture(page, '添加截图')
  await page.getByRole('button', { name: '提交反馈' }).click()
  await page.getByText('反馈成功').waitFor()

  await appPages.open('/digitalAccountInfo')
  await page.getByRole('button', { name: '更换头像' }).click()
  await pickPicture(page, '相册')
  await page.getByText('操作成功').waitFor()
  await appPages.close()

  await appPages.open('/plainChat', { userID: 'c5001' })
  const picture = page.getByRole('log').locator('img[src*="/chat/files/"]')
  await expect.poll(() => picture.evaluate(({ naturalWidth }: HTMLImageElement) => naturalWidth)).toBeGreaterThan(0)
  expect(failed).toEqual([])
  await context.close()
})

test('if the back end fails, the app switches to the spare one, and the user stays logged in', async () => {
  const context = await browser.newContext(phone)
  const page = await logInAt(addresses.app, context, '13800000003')
  failingSites.add('backEnd')
  onTestFinished(() => failingSites.clear())
  await (await appIn(page)).open('/announcement')
  await page.getByText('工单提醒').first().waitFor()
  await context.close()
})
