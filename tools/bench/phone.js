import { chromium } from 'playwright'
import { findChromium } from '../chromium.js'

/** The window itself has a phone's size: where Chromium imitates a screen, it compiles the app anew at each start. */
export const launch = () => chromium.launch({ executablePath: findChromium(), args: ['--window-size=500,900'] })
export const phone = { viewport: null, hasTouch: true, locale: 'zh-CN' }

/** It does so too for a page that comes in place of an empty one. */
export async function openPage(context) {
  const page = await context.newPage()
  await page.goto('data:text/html,')
  return page
}

/** Opens the app and logs somebody in there. */
export async function logIn(page, address, mobile) {
  await page.goto(address)
  await page.waitForFunction(() => window.app)
  await Promise.all([page.waitForNavigation(), page.evaluate((mobile) => window.app.logIn(mobile), mobile)])
  await page.waitForFunction(() => window.app)
}

/** What a phone needs for the same is four times as long. */
export async function slowDown(page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}
