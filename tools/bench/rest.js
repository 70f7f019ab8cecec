const restMs = 3000

/** Waits until there are no requests for a while, because the app preloads its pages after the start. */
export async function waitUntilQuiet(page) {
  const quietMs = 2000
  for (;;) {
    const newRequest = await page.waitForRequest(/./, { timeout: quietMs }).catch(() => null)
    if (!newRequest) return
  }
}

/** Opens each tab, and counts the frames that the browser draws per second while the user does nothing. Returns the highest count. */
export async function countFramesAtRest(page) {
  const browser = page.context().browser()
  const counts = []
  for (const tab of await page.locator('nav:has(> [aria-current]) > button').all()) {
    await tab.click()
    await waitUntilQuiet(page)
    await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
    await page.waitForTimeout(restMs)
    const { traceEvents } = JSON.parse((await browser.stopTracing()).toString())
    counts.push(traceEvents.filter(({ name }) => name === 'BeginFrame').length)
  }
  return Math.max(...counts) / (restMs / 1000)
}
