const restMs = 3000

/** The frames that the browser draws in a second while nobody does anything: those of the tab that has the most. */
export async function framesAtRest(page) {
  const browser = page.context().browser()
  await page.waitForLoadState('networkidle') // the pages' code is fetched ahead
  const counts = []
  for (const tab of await page.locator('nav:has(> [aria-current]) > button').all()) {
    await tab.click()
    await page.waitForTimeout(restMs) // until all has come
    await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
    await page.waitForTimeout(restMs)
    const { traceEvents } = JSON.parse((await browser.stopTracing()).toString())
    counts.push(traceEvents.filter(({ name }) => name === 'BeginFrame').length)
  }
  return Math.max(...counts) / (restMs / 1000)
}
