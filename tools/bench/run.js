// Measures how long a user waits. The processor is slowed four times.
import { installPackages } from '../prepare.js'

installPackages()
const { once } = await import('node:events')
const { mkdtempSync, readdirSync, readFileSync, writeFileSync } = await import('node:fs')
const { tmpdir } = await import('node:os')
const { join } = await import('node:path')
const { Worker } = await import('node:worker_threads')
const { gzipSync } = await import('node:zlib')
const { build, runnerImport } = await import('vite')
const { default: Icons } = await import('unplugin-icons/vite')
const { prepareChromium } = await import('../chromium.js')
const { measureFirstPage } = await import('./firstPage.js')
const { launch, openPage, phone } = await import('./phone.js')

await prepareChromium()
const port = Number(process.env.PORT ?? 8090)
const address = `http://localhost:${port}`
const folder = mkdtempSync(join(tmpdir(), 'bench-'))
process.env.NODE_ENV = 'production' // the same code as in the shop, with a way to log in and to open any page
await build({ mode: 'development', logLevel: 'error', build: { outDir: folder } })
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
const [mobile] = await once(site, 'message')

const ms = (value) => `${value.toFixed(value < 100 ? 1 : 0)} ms`
const { empty, cold, again, loggedIn, script } = await measureFirstPage(address, mobile)
const timesEmpty = (time) => `${ms(time)} (${(time / empty).toFixed(2)} times the empty page, aim 1.5)`
console.log(`First page usable, cold:            ${timesEmpty(cold)}`)
console.log(`First page usable, started again:   ${timesEmpty(again)}`)
console.log(`The same, somebody is logged in:    ${ms(loggedIn)} (${(loggedIn / again).toFixed(2)} times that, aim 1.3)`)
console.log(`Empty React page:                   ${ms(empty)}`)
console.log(`Script before the first page shows: ${(script / 1024).toFixed(0)} KB compressed (aim 120)`)

const browser = await launch()

/** What a page of ours has measured by itself. */
async function resultOf(name) {
  const context = await browser.newContext(phone)
  const page = await openPage(context)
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
const chatPage = await measureChatPage(standIn, browser, port + 2, folder)
const { opensFresh, opensUsed, opensLong, late } = chatPage
console.log(`A chat shows after the tap:         ${ms(opensFresh)} after a start`)
console.log(`  all tabs seen, five pages below:  ${ms(opensUsed)} (aim: the same); one of 100,000 messages ${ms(opensLong)}`)
console.log(
  `Scrolling through 2,000 messages:   ${late.chat} of ${late.frames} frames came late, ${late.empty} of an empty list (aim: no more)`,
)
console.log(`At rest, frames a second:           ${chatPage.atRest.toFixed(1)}`)
console.log(`A key in the input shows after:     ${ms(chatPage.key)}, with 50 new messages a second ${ms(chatPage.busyKey)}`)

const { measureEveryDay } = await import('./everyDay.js')
const { ways, late: lateRows } = await measureEveryDay(standIn, browser, port + 3, folder)
const { firstChat, nextChat, customers, report, webPage } = ways
const shown = ({ frame, content }) => `its frame after ${ms(frame)} (aim 100), what it holds after ${ms(content)}`
console.log(`The first chat after a start:       ${ms(firstChat.content)}, the next ${ms(nextChat.content)} (aim: the same)`)
console.log(`Home to customers:                  ${shown(customers)}`)
console.log(`Board to report:                    ${shown(report)}`)
console.log(`Customer to web page:               ${shown(webPage)}`)
console.log(
  `Scrolling through 2,000 chats:      ${lateRows.chats} of ${lateRows.frames} frames came late, ${lateRows.customers} of 4,000 customers (aim: no more)`,
)

await browser.close()
server.close()
process.exit()
