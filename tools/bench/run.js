// Measures how long a user waits. The processor is slowed four times.
import { installPackages } from '../prepare.js'

installPackages()
const { once } = await import('node:events')
const { mkdtempSync, readdirSync, readFileSync, writeFileSync } = await import('node:fs')
const { tmpdir } = await import('node:os')
const { join } = await import('node:path')
const { Worker } = await import('node:worker_threads')
const { gzipSync } = await import('node:zlib')
const { chromium } = await import('playwright')
const { build, runnerImport } = await import('vite')
const { default: Icons } = await import('unplugin-icons/vite')
const { findChromium, installChromium } = await import('../chromium.js')
const { median } = await import('./median.js')

installChromium()
const port = Number(process.env.PORT ?? 8090)
const address = `http://localhost:${port}`
const folder = mkdtempSync(join(tmpdir(), 'bench-'))
await build({ logLevel: 'error', build: { outDir: folder } })
await build({
  configFile: false,
  logLevel: 'error',
  root: 'tools/bench/pages',
  base: '/bench/',
  plugins: [Icons({ compiler: 'jsx', jsx: 'react' })],
  build: {
    outDir: join(folder, 'bench'),
    rolldownOptions: { input: ['empty', 'records', 'grid'].map((name) => `tools/bench/pages/${name}.html`) },
  },
})
// As a site has its files: compressed once, not for each visitor.
for (const name of readdirSync(folder, { recursive: true })) {
  const file = join(folder, name)
  if (/\.(js|css)$/.test(name)) writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)))
}
const site = new Worker(new URL('site.js', import.meta.url), { workerData: { port, folder } })
await once(site, 'message')
const browser = await chromium.launch({ executablePath: findChromium() })

/** Milliseconds until the first button can be tapped, and the scripts that were loaded for it. */
async function open(context, path) {
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // The page tells by itself: to ask it would cost it time.
  await session.send('Runtime.enable')
  await session.send('Runtime.addBinding', { name: 'usable' })
  const usable = new Promise((resolve) => session.once('Runtime.bindingCalled', ({ payload }) => resolve(JSON.parse(payload))))
  await page.addInitScript(() => {
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector('button')) return
      observer.disconnect()
      requestAnimationFrame(() =>
        setTimeout(() => {
          const time = performance.now()
          const script = performance
            .getEntriesByType('resource')
            .filter(({ name }) => name.endsWith('.js'))
            .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0)
          window.usable(JSON.stringify({ time, script }))
        }),
      )
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(address + path, { waitUntil: 'commit' })
  const result = await usable
  await page.close()
  return result
}

const phone = { viewport: { width: 375, height: 812 }, isMobile: true, hasTouch: true }

/** A start from the service worker. The browser keeps what it compiled for the next one. */
async function startBefore(context) {
  const page = await context.newPage()
  await page.goto(address)
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.waitForTimeout(1000)
  await page.close()
}

const ms = (value) => `${value.toFixed(value < 100 ? 1 : 0)} ms`
const empty = { path: '/bench/empty.html', startsBefore: 0, times: [] }
const cold = { path: '/', startsBefore: 0, times: [] }
const again = { path: '/', startsBefore: 2, times: [] }
let script = 0
// In turns, and in any order: what slows the machine for a while then meets each of them.
for (let round = 0; round < 25; round++) {
  for (const { path, startsBefore, times } of [empty, cold, again].toSorted(() => Math.random() - 0.5)) {
    const context = await browser.newContext(phone)
    for (let start = 0; start < startsBefore; start++) await startBefore(context)
    const opened = await open(context, path)
    times.push(opened.time)
    if (times === cold.times) script = opened.script
    await context.close()
  }
}
const timesEmpty = ({ times }) => `${ms(median(times))} (${(median(times) / median(empty.times)).toFixed(2)} times the empty page, aim 1.5)`
console.log(`First page usable, cold:            ${timesEmpty(cold)}`)
console.log(`First page usable, started again:   ${timesEmpty(again)}`)
console.log(`Empty React page:                   ${ms(median(empty.times))}`)
console.log(`Script before the first page shows: ${(script / 1024).toFixed(0)} KB compressed (aim 120)`)

/** What a page of ours has measured by itself. */
async function resultOf(name) {
  const context = await browser.newContext(phone)
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.goto(`${address}/bench/${name}.html`)
  const result = await (await page.waitForFunction(() => window.result, null, { timeout: 120_000 })).jsonValue()
  await context.close()
  return result
}

const { megabytes, parse, records } = await resultOf('records')
console.log(
  `20,000 records from ${megabytes.toFixed(1)} MB:        ${ms(records)} (${(records / parse).toFixed(2)} times JSON.parse, aim 3)`,
)
const { narrow, wide } = await resultOf('grid')
console.log(`Report of 40 rows, 98 columns:      ${ms(wide.appears)} (20 columns: ${ms(narrow.appears)})`)
console.log(`The same, a frame while scrolling:  ${ms(wide.frame)} (20 columns: ${ms(narrow.frame)})`)

const { module: standIn } = await runnerImport('./stand-in/main.ts')
const { server, world } = standIn.start(port + 1, { folder, quiet: true })
const { module: chatService } = await runnerImport('./tools/bench/chatService.ts')
const { usual, slowest, opened } = await chatService.measureChatService(`ws://localhost:${port + 1}/chat`, world)
console.log(`1,000 chat messages:                median ${ms(usual)}, slowest ${ms(slowest)}`)
console.log(`Conversation of 100,000 messages:   opens in ${ms(opened)}`)

const { measureChatPage } = await import('./chatPage.js')
const chatPage = await measureChatPage(standIn, browser, port + 2)
const { opensFresh, opensUsed, opensLong, late } = chatPage
console.log(`A chat shows after the tap:         ${ms(opensFresh)} after a start`)
console.log(`  all tabs seen, five pages below:  ${ms(opensUsed)} (aim: the same); one of 100,000 messages ${ms(opensLong)}`)
console.log(
  `Scrolling through 2,000 messages:   ${late.chat} of ${late.frames} frames came late, ${late.empty} of an empty list (aim: no more)`,
)
console.log(`At rest, frames a second:           ${chatPage.atRest.toFixed(1)}`)
console.log(`A key in the input shows after:     ${ms(chatPage.key)}, with 50 new messages a second ${ms(chatPage.busyKey)}`)

await browser.close()
server.close()
process.exit()
