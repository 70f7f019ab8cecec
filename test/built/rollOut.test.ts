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
/** The parts of the newest build that are on the server. The others are still from the previous build. */
let deployed = new Set<Part>(parts)
/** Part of the name of a file that is missing on the server. */
let missing: string | null = null
/** The number of the newest build. Build 0 is the real one, on the disk. */
let newest = 0
/** The name of the start script in build 0. Newer builds differ only in this name. */
let firstName: string
const nameIn = (build: number) => (build === 0 ? firstName : `start-newer${build}`)

let server: ServerType
let address: string
let browser: Browser
/** A phone with the app installed and a user logged in. */
let usedPhone: BrowserContext

const types: Record<string, string> = { js: 'text/javascript', css: 'text/css', html: 'text/html', svg: 'image/svg+xml', png: 'image/png' }

/** Like many servers, this one responds to missing files with the app's page, and allows browsers to cache `/assets` for a year. */
function serveFile(path: string): Response {
  const isMissing = missing ? path.includes(missing) : path.includes(nameIn(newest)) && !deployed.has('assets')
  const name = path === '/' || isMissing ? '/index.html' : path.replace(/start-newer\d+/, firstName)
  const headers = {
    'Content-Type': types[name.split('.').at(-1)!] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  }
  try {
    const file = readFileSync(developmentBuild + name)
    const part = { '/index.html': 'page', '/serviceWorker.js': 'serviceWorker' }[name] as Part | undefined
    return new Response(part ? asIn(deployed.has(part) ? newest : newest - 1, file.toString()) : file, { headers })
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

/** Deploys a newer build, except for one part. */
function rollOut({ without }: { without?: Part } = {}) {
  newest++
  deployed = new Set(parts.filter((part) => part !== without))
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

/** Looks for a newer build. Resolves to whether it was installed completely. */
const update = (page: Page) =>
  page.evaluate(async () => {
    const registration = (await navigator.serviceWorker.getRegistration())!
    await registration.update()
    const next = registration.installing ?? registration.waiting
    while (next?.state === 'installing') await new Promise((resolve) => next.addEventListener('statechange', resolve, { once: true }))
    return next?.state === 'installed'
  })

async function restartOffline(page: Page) {
  await page.context().setOffline(true)
  await page.reload()
  await home(page).waitFor()
  await page.context().setOffline(false)
}

test.each<Part>(['assets', 'page'])('a newer build is not installed while the server lacks its %s', async (last) => {
  const page = await openApp()
  rollOut({ without: last })
  expect(await update(page)).toBe(false)
  await restartOffline(page)
  expect(await isNewest(page)).toBe(false)

  deployed.add(last)
  expect(await update(page)).toBe(true)
  await restartOffline(page)
  expect(await isNewest(page)).toBe(true)
})

test.each(['start', 'login'])('a first start that failed because the server lacked the file "%s" can be retried', async (file) => {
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

test('a window that was left open does not prevent an update', async () => {
  const left = await openApp()
  const page = await openApp()
  await left.getByText('已在其他窗口打开').waitFor()
  rollOut()
  expect(await update(page)).toBe(true)
  expect(await isNewest(await openApp())).toBe(true)
})

test.each([
  ['a web page', 'text/html', '<!doctype html>'],
  ['an incomplete script', 'text/javascript', 'import {'],
])('the app loads its code again if %s was cached instead', async (_what, type, text) => {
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
  await restartOffline(page)
})
