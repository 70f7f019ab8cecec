export const phone = { viewport: { width: 375, height: 812 }, isMobile: true, hasTouch: true, locale: 'zh-CN' }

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
