import { chromium } from 'playwright'
import { findChromium } from '../chromium.js'

/** Sets the size of the window, because with an emulated screen Chromium compiles the app again at each start. */
export const launch = () => chromium.launch({ executablePath: findChromium(), args: ['--window-size=500,900'] })
export const phone = { viewport: null, hasTouch: true, locale: 'zh-CN' }

/** Opens a page that is not blank, because Chromium also compiles the app again if it replaces a blank page. */
export async function openPage(context) {
  const page = await context.newPage()
  await page.goto('data:text/html,')
  return page
}

/** Opens the app and logs a user in. */
export async function logIn(page, address, mobile) {
  await page.goto(address)
  await page.waitForFunction(() => window.app)
  await Promise.all([page.waitForNavigation(), page.evaluate((phoneNumber) => window.app.logIn(phoneNumber), mobile)])
  await page.waitForFunction(() => window.app)
}

/** Slows the processor down to a quarter of its speed, to that of a phone. */
export async function slowDown(page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}
