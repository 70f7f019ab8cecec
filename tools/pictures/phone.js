import { chromium } from 'playwright'
import { findChromium } from '../chromium.js'

/** Opens the app with a user who may open every page. With the environment variable ADDRESS, uses the app that runs there. */
export async function openPhone() {
  const address = process.env.ADDRESS ?? (await startApp())
  const browser = await chromium.launch({ executablePath: findChromium() })
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    reducedMotion: 'reduce',
    serviceWorkers: 'block',
  })
  const page = await context.newPage()
  await page.goto(address)
  await page.waitForFunction(() => window.app)
  const reloaded = page.waitForEvent('load')
  await page.evaluate(() => void window.app.logIn('13800000003'))
  await reloaded
  await page.waitForFunction(() => window.app && document.querySelector('nav button'))
  return { page, close: () => browser.close() }
}

async function startApp() {
  const { buildIfStale } = await import('../build.js')
  buildIfStale()
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport('./stand-in/main.ts')
  const port = Number(process.env.PORT ?? 8095)
  module.start(port, { quiet: true })
  return `http://localhost:${port}`
}
