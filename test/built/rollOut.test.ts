import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { type ServerType, serve } from '@hono/node-server'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright'
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test } from 'vitest'
import { buildIfStale, developmentBuild } from '../../tools/build.js'
import { findChromium } from '../../tools/chromium.js'
import { logInAt, phone } from './phone'

type Part = 'assets' | 'page' | 'serviceWorker'
/** What is up of the newer build. The rest is still the former one's. */
const arrived = new Set<Part>()
const newer = 'start-newer'
let former: string

let server: ServerType
let address: string
let browser: Browser

const types: Record<string, string> = { js: 'text/javascript', css: 'text/css', html: 'text/html', svg: 'image/svg+xml', png: 'image/png' }

/** Like many servers, this one answers what it lacks with the app's page, and lets browsers keep whatever lies in `/assets`. */
function serveFile(path: string): Response {
  const isMissing = path.includes(newer) && !arrived.has('assets')
  const name = path === '/' || isMissing ? '/index.html' : path.replace(newer, former)
  const isNewer = arrived.has(name === '/index.html' ? 'page' : 'serviceWorker')
  const headers = {
    'Content-Type': types[name.split('.').at(-1)!] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  }
  try {
    const file = readFileSync(developmentBuild + name)
    return new Response(/html$|serviceWorker/.test(name) && isNewer ? asNewer(file.toString()) : file, { headers })
  } catch {
    return serveFile('/')
  }
}

/** A build in which one file has changed. */
const asNewer = (text: string) =>
  text.replaceAll(former, newer).replace(/"revision":"\w+","url":"index.html"/, '"revision":"newer","url":"index.html"')

beforeAll(async () => {
  buildIfStale()
  former = readdirSync(`${developmentBuild}/assets`)
    .find((name) => /^start-.*js$/.test(name))!
    .replace('.js', '')
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport<typeof import('../../stand-in/server')>('./stand-in/server.ts')
  const isBackEnds = /^\/(appapi|publicApi|stand-in-files)\b/
  const answer = (request: Request) => {
    const { pathname } = new URL(request.url)
    return isBackEnds.test(pathname) ? standIn.fetch(request) : serveFile(pathname)
  }
  server = await new Promise((resolve) => {
    const starting = serve({ fetch: answer, port: 0, hostname: '127.0.0.1' }, () => resolve(starting))
  })
  address = `http://localhost:${(server.address() as AddressInfo).port}`
  const standIn = module.createStandIn(address)
  browser = await chromium.launch({ executablePath: findChromium() })
})
afterAll(async () => {
  await browser?.close()
  server?.close()
})
beforeEach(() => arrived.clear())

async function takePhone(): Promise<BrowserContext> {
  const context = await browser.newContext(phone)
  onTestFinished(() => context.close())
  return context
}

/** The app, kept on a phone. */
async function install(context: BrowserContext) {
  const page = await logInAt(address, context, '13800000001')
  await page.evaluate(() => navigator.serviceWorker.ready)
  return page
}

const home = (page: Page) => page.getByRole('navigation').getByText('工作台')
const isNewer = async (page: Page) => (await page.locator('script[type=importmap]').textContent())!.includes(newer)

/** Asks for a newer build, and answers whether it came whole. */
const update = (page: Page) =>
  page.evaluate(async () => {
    const registration = (await navigator.serviceWorker.getRegistration())!
    await registration.update()
    const next = registration.installing ?? registration.waiting
    while (next?.state === 'installing') await new Promise((resolve) => next.addEventListener('statechange', resolve, { once: true }))
    return next?.state === 'installed'
  })

async function startWithoutLine(page: Page) {
  await page.context().setOffline(true)
  await page.reload()
  await home(page).waitFor()
  await page.context().setOffline(false)
}

test.each<Part>(['assets', 'page'])('a newer build whose %s come last waits for them, and the app goes on', async (last) => {
  const page = await install(await takePhone())
  for (const part of ['assets', 'page', 'serviceWorker'] as const) if (part !== last) arrived.add(part)
  expect(await update(page)).toBe(false)
  await startWithoutLine(page)
  expect(await isNewer(page)).toBe(false)

  arrived.add(last)
  expect(await update(page)).toBe(true)
  await startWithoutLine(page)
  expect(await isNewer(page)).toBe(true)
})

test('a first start in the middle of it can be tried again afterwards', async () => {
  const page = await (await takePhone()).newPage()
  arrived.add('page').add('serviceWorker')
  await page.goto(address)
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.waitFor()
  arrived.add('assets')
  await retry.click()
  await page.getByRole('button', { name: '同意', exact: true }).waitFor()
})

test.each([
  ['a page', 'text/html', '<!doctype html>'],
  ['half of it', 'text/javascript', 'import {'],
])('a phone that has kept %s in place of the app’s code gets that anew', async (_what, type, text) => {
  const page = await install(await takePhone())
  const file = `/assets/${former}.js`
  await page.evaluate(
    async ([path, kind, content]) => {
      for (const name of await caches.keys()) {
        const kept = await caches.open(name)
        if (await kept.match(path!)) await kept.put(path!, new Response(content, { headers: { 'Content-Type': kind! } }))
      }
    },
    [file, type, text],
  )
  await page.reload()
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.or(home(page)).waitFor()
  if (await retry.isVisible()) await retry.click()
  await home(page).waitFor()
  await startWithoutLine(page)
})

test('a window left open keeps no newer build away', async () => {
  const context = await takePhone()
  const left = await install(context)
  const page = await context.newPage()
  await page.goto(address)
  await left.getByText('已在其他窗口打开').waitFor()
  arrived.add('assets').add('page').add('serviceWorker')
  expect(await update(page)).toBe(true)
  await page.close()
  const next = await context.newPage()
  await next.goto(address)
  await home(next).waitFor()
  expect(await isNewer(next)).toBe(true)
})
