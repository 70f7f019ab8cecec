import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { type ServerType, serve } from '@hono/node-server'
import { type Browser, type BrowserContext, chromium, type Locator, type Page } from 'playwright'
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest'
import { buildIfStale, developmentBuild } from '../../tools/build.js'
import { findChromium } from '../../tools/chromium.js'
import { logInAt, phone } from './phone'

const parts = ['assets', 'page', 'serviceWorker'] as const
type Part = (typeof parts)[number]
/** What is up of the newest build. The rest is still the former one's. */
let arrived = new Set<Part>(parts)
/** A file that is not up at all. */
let missing: string | null = null
/** How many have come after the first, which lies in the folder. */
let newest = 0
/** Each has another name for this file, as if only that had changed. */
let firstName: string
const nameIn = (build: number) => (build === 0 ? firstName : `start-newer${build}`)

let server: ServerType
let address: string
let browser: Browser
/** With the app on it. */
let usedPhone: BrowserContext

const types: Record<string, string> = { js: 'text/javascript', css: 'text/css', html: 'text/html', svg: 'image/svg+xml', png: 'image/png' }

/** Like many servers, this one answers what it lacks with the app's page, and lets browsers keep whatever lies in `/assets`. */
function serveFile(path: string): Response {
  const isMissing = missing ? path.includes(missing) : path.includes(nameIn(newest)) && !arrived.has('assets')
  const name = path === '/' || isMissing ? '/index.html' : path.replace(/start-newer\d+/, firstName)
  const headers = {
    'Content-Type': types[name.split('.').at(-1)!] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  }
  try {
    const file = readFileSync(developmentBuild + name)
    const part = { '/index.html': 'page', '/serviceWorker.js': 'serviceWorker' }[name] as Part | undefined
    return new Response(part ? asIn(arrived.has(part) ? newest : newest - 1, file.toString()) : file, { headers })
  } catch {
    return serveFile('/')
  }
}

const asIn = (build: number, text: string) =>
  text.replaceAll(firstName, nameIn(build)).replace(/"revision":"\w+","url":"index.html"/, `"revision":"${build}","url":"index.html"`)

beforeAll(async () => {
  buildIfStale()
  firstName = readdirSync(`${developmentBuild}/assets`)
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
  usedPhone = await browser.newContext(phone)
  const page = await logInAt(address, usedPhone, '13800000001')
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.close()
})
afterAll(async () => {
  await browser?.close()
  server?.close()
})

/** A newer build comes, all but the part that is still on its way. */
function rollOut({ without }: { without?: Part } = {}) {
  newest++
  arrived = new Set(parts.filter((part) => part !== without))
}

const home = (page: Page) => page.getByRole('navigation').getByText('工作台')
const isNewest = async (page: Page) => (await page.locator('script[type=importmap]').textContent())!.includes(nameIn(newest))

async function openApp() {
  const page = await usedPhone.newPage()
  onTestFinished(() => page.close())
  await page.goto(address)
  await home(page).waitFor()
  return page
}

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
  const page = await openApp()
  rollOut({ without: last })
  expect(await update(page)).toBe(false)
  await startWithoutLine(page)
  expect(await isNewest(page)).toBe(false)

  arrived.add(last)
  expect(await update(page)).toBe(true)
  await startWithoutLine(page)
  expect(await isNewest(page)).toBe(true)
})

test.each(['start', 'login'])('a first start without the file "%s" can be tried again once it is there', async (file) => {
  const page = await browser.newPage(phone)
  onTestFinished(() => page.close())
  missing = `/${file}-`
  await page.goto(address)
  const [retry, agree] = [/重试/, '同意'].map((name) => page.getByRole('button', { name, exact: true })) as [Locator, Locator]
  await retry.or(agree).waitFor()
  if (await agree.isVisible()) await agree.click()
  await retry.waitFor()
  missing = null
  await retry.click()
  await agree.or(page.getByPlaceholder('请输入手机号')).waitFor()
})

test('a window left open keeps no newer build away', async () => {
  const left = await openApp()
  const page = await openApp()
  await left.getByText('已在其他窗口打开').waitFor()
  rollOut()
  expect(await update(page)).toBe(true)
  expect(await isNewest(await openApp())).toBe(true)
})

test.each([
  ['a page', 'text/html', '<!doctype html>'],
  ['half of it', 'text/javascript', 'import {'],
])('a phone that has kept %s in place of the app’s code gets that anew', async (_what, type, text) => {
  const page = await openApp()
  await page.evaluate(
    async ([kind, content]) => {
      const [code] = [...document.querySelectorAll<HTMLLinkElement>('link[href*="/start-"]')].map(({ href }) => href)
      for (const name of await caches.keys()) {
        const kept = await caches.open(name)
        if (await kept.match(code!)) await kept.put(code!, new Response(content, { headers: { 'Content-Type': kind! } }))
      }
    },
    [type, text],
  )
  await page.reload()
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.or(home(page)).waitFor()
  if (await retry.isVisible()) await retry.click()
  await startWithoutLine(page)
})
