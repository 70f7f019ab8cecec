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
let deployedParts = new Set<Part>(parts)
/** Part of the name of a file that is missing on the server. */
let missingFile: string | null = null
/** The number of the newest build. Build 0 is the real one, on the disk. */
let newestBuild = 0
/** The name of the start script in build 0. Newer builds differ only in this name. */
let firstScriptName: string
const scriptNameIn = (build: number) => (build === 0 ? firstScriptName : `start-newer${build}`)

let server: ServerType
let address: string
let browser: Browser
/** A phone with the app installed and a user logged in. */
let usedPhone: BrowserContext

const types: Record<string, string> = { js: 'text/javascript', css: 'text/css', html: 'text/html', svg: 'image/svg+xml', png: 'image/png' }

/** Like many servers, this one responds to missing files with the app's page, and allows browsers to cache `/assets` for a year. */
function serveFile(path: string): Response {
  const isMissing = missingFile ? path.includes(missingFile) : path.includes(scriptNameIn(newestBuild)) && !deployedParts.has('assets')
  const name = path === '/' || isMissing ? '/index.html' : path.replace(/start-newer\d+/, firstScriptName)
  const headers = {
    'Content-Type': types[name.split('.').at(-1)!] ?? 'application/octet-stream',
    'Cache-Control': path.startsWith('/assets/') ? 'max-age=31536000, immutable' : 'no-cache',
  }
  try {
    const file = readFileSync(developmentBuild + name)
    const part = { '/index.html': 'page', '/serviceWorker.js': 'serviceWorker' }[name] as Part | undefined
    return new Response(part ? adaptToBuild(deployedParts.has(part) ? newestBuild : newestBuild - 1, file.toString()) : file, { headers })
  } catch {
    return serveFile('/')
  }
}

const adaptToBuild = (build: number, text: string) =>
  text
    .replaceAll(firstScriptName, scriptNameIn(build))
    .replace(/"revision":"\w+","url":"index.html"/, `"revision":"${build}","url":"index.html"`)

beforeAll(async () => {
  buildIfStale()
  firstScriptName = readdirSync(`${developmentBuild}/assets`)
    .find((name) => /^start-.*js$/.test(name))!
    .replace('.js', '')
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport<typeof import('../../stand-in/server')>('./stand-in/server.ts')
  const backEndPaths = /^\/(appapi|publicApi|stand-in-files)\b/
  const respond = (request: Request) => {
    const { pathname } = new URL(request.url)
    return backEndPaths.test(pathname) ? standIn.fetch(request) : serveFile(pathname)
  }
  server = await new Promise((resolve) => {
    const newServer = serve({ fetch: respond, port: 0, hostname: '127.0.0.1' }, () => resolve(newServer))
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
  newestBuild++
  deployedParts = new Set(parts.filter((part) => part !== without))
}

const workbenchTab = (page: Page) => page.getByRole('navigation').getByText('工作台')
const isNewest = async (page: Page) => (await page.locator('script[type=importmap]').textContent())!.includes(scriptNameIn(newestBuild))

async function openApp() {
  const page = await usedPhone.newPage()
  onTestFinished(() => page.close())
  await page.goto(address)
  await workbenchTab(page).waitFor()
  return page
}

/** Looks for a newer build. Resolves to whether it was installed completely. */
const updateWorker = (page: Page) =>
  page.evaluate(async () => {
    const registration = (await navigator.serviceWorker.getRegistration())!
    await registration.update()
    const nextWorker = registration.installing ?? registration.waiting
    while (nextWorker?.state === 'installing')
      await new Promise((resolve) => nextWorker.addEventListener('statechange', resolve, { once: true }))
    return nextWorker?.state === 'installed'
  })

async function restartOffline(page: Page) {
  await page.context().setOffline(true)
  await page.reload()
  await workbenchTab(page).waitFor()
  await page.context().setOffline(false)
}

test.each<Part>(['assets', 'page'])('a newer build is not installed while the server lacks its %s', async (lastPart) => {
  const page = await openApp()
  rollOut({ without: lastPart })
  expect(await updateWorker(page)).toBe(false)
  await restartOffline(page)
  expect(await isNewest(page)).toBe(false)

  deployedParts.add(lastPart)
  expect(await updateWorker(page)).toBe(true)
  await restartOffline(page)
  expect(await isNewest(page)).toBe(true)
})

test.each(['start', 'login'])('a first start that failed because the server lacked the file "%s" can be retried', async (file) => {
  const page = await browser.newPage(phone)
  onTestFinished(() => page.close())
  missingFile = `/${file}-`
  await page.goto(address)
  const [retry, agree] = [/重试/, '同意'].map((name) => page.getByRole('button', { name, exact: true })) as [Locator, Locator]
  await retry.or(agree).waitFor()
  if (await agree.isVisible()) await agree.click()
  await retry.waitFor()
  missingFile = null
  await retry.click()
  await agree.or(page.getByPlaceholder('请输入手机号')).waitFor()
})

test('a window that was left open does not prevent an update', async () => {
  const inactiveWindow = await openApp()
  const page = await openApp()
  await inactiveWindow.getByText('已在其他窗口打开').waitFor()
  rollOut()
  expect(await updateWorker(page)).toBe(true)
  expect(await isNewest(await openApp())).toBe(true)
})

test.each([
  ['a web page', 'text/html', '<!doctype html>'],
  ['an incomplete script', 'text/javascript', 'import {'],
])('the app loads its start script again if the cache contains %s instead', async (_what, type, text) => {
  const page = await openApp()
  await page.evaluate(
    async ([kind, content]) => {
      const [scriptUrl] = [...document.querySelectorAll<HTMLLinkElement>('link[href*="/start-"]')].map(({ href }) => href)
      for (const name of await caches.keys()) {
        const cache = await caches.open(name)
        if (await cache.match(scriptUrl!)) await cache.put(scriptUrl!, new Response(content, { headers: { 'Content-Type': kind! } }))
      }
    },
    [type, text],
  )
  await page.reload()
  const retry = page.getByRole('button', { name: '页面打开失败' })
  await retry.or(workbenchTab(page)).waitFor()
  if (await retry.isVisible()) await retry.click()
  await restartOffline(page)
})
