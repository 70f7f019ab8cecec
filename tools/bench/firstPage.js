import { setTimeout } from 'node:timers/promises'
import { median } from './median.js'
import { launch, logIn, openPage, phone, slowDown } from './phone.js'

/** Returns the milliseconds until the first button can be tapped, and the size of the scripts loaded until then. */
async function measureStart(context, url) {
  const page = await openPage(context)
  const session = await slowDown(page)
  // The page itself reports the time, because polling would slow it down.
  await session.send('Runtime.enable')
  await session.send('Runtime.addBinding', { name: 'usable' })
  const measurement = new Promise((resolve) => session.once('Runtime.bindingCalled', ({ payload }) => resolve(JSON.parse(payload))))
  await page.addInitScript(() => {
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector('button')) return
      observer.disconnect()
      requestAnimationFrame(() =>
        setTimeout(() => {
          const time = performance.now()
          const scriptBytes = performance
            .getEntriesByType('resource')
            .filter(({ name }) => name.endsWith('.js'))
            .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0)
          window.usable(JSON.stringify({ time, scriptBytes }))
        }),
      )
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(url, { waitUntil: 'commit' })
  const result = await measurement
  await page.close()
  return result
}

/** Starts the app several times, so that the browser caches all of its compiled code. */
async function startOften(context, url) {
  for (let start = 0; start < 4; start++) {
    const page = await openPage(context)
    await page.goto(url)
    await page.evaluate(() => navigator.serviceWorker.ready)
    await page.waitForTimeout(1000)
    await page.close()
  }
}

/** Compares the app's first page with an almost empty React page: at the first start, at later ones, and when logged in. */
export async function measureFirstPage(address, mobile) {
  const times = { empty: [], cold: [], again: [], loggedIn: [] }
  let scriptBytes = 0
  // Some browser processes are faster than others, so several are used. Each measures all cases, so that load affects them alike.
  for (let run = 0; run < 4; run++) {
    const browser = await launch()
    const usedContexts = { again: await browser.newContext(phone), loggedIn: await browser.newContext(phone) }
    const loginPage = await openPage(usedContexts.loggedIn)
    await logIn(loginPage, address, mobile)
    await loginPage.close()
    await Promise.all(Object.values(usedContexts).map((context) => startOften(context, address)))
    for (let round = 0; round < 6; round++) {
      for (const kind of Object.keys(times).toSorted(() => Math.random() - 0.5)) {
        const context = usedContexts[kind] ?? (await browser.newContext(phone))
        await setTimeout(500) // the browser is still cleaning up after the previous page
        const opened = await measureStart(context, kind === 'empty' ? `${address}/bench/empty.html` : address)
        times[kind].push(opened.time)
        if (kind === 'cold') scriptBytes = opened.scriptBytes
        if (!usedContexts[kind]) await context.close()
      }
    }
    await browser.close()
  }
  return { ...Object.fromEntries(Object.entries(times).map(([kind, ofKind]) => [kind, median(ofKind)])), scriptBytes }
}
