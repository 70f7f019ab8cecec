// Measures how long users wait. Chromium slows the processor down to a quarter of its speed.
import { installPackages } from '../prepare.js'

// Has to run before the packages are loaded. Static imports are loaded before any statement runs,
// so the modules below are imported dynamically.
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
/**
 * The three ports after this one are used too: with 8090, the site gets 8090, the chat service
 * 8091, the chat page 8092 and daily use 8093.
 */
const port = Number(process.env.PORT ?? 8090)
const address = `http://localhost:${port}`
const folder = mkdtempSync(join(tmpdir(), 'bench-'))
// Creates the code of a production build, plus functions to log in and to open any page.
process.env.NODE_ENV = 'production'
await build({ mode: 'development', logLevel: 'error', build: { outDir: folder } })
// Builds the small comparison pages without the app's configuration, so the icon plugin is named
// here. `base` matches the subfolder, which makes a page load its scripts from below /bench/.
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
// Compresses the files in advance, so that compressing them for each request doesn't add to the measured times.
for (const name of readdirSync(folder, { recursive: true })) {
  const file = join(folder, name)
  // Puts `app.js.gz` next to `app.js`, for example. The names were listed before the loop, so the
  // new files are not compressed again.
  if (/\.(js|css)$/.test(name)) writeFileSync(`${file}.gz`, gzipSync(readFileSync(file)))
}
/**
 * The site runs in a thread of its own, so that serving files and controlling the browser do not
 * hold each other up. Its first message brings the mobile number with which the first page is
 * measured when logged in.
 */
const site = new Worker(new URL('site.js', import.meta.url), { workerData: { port, folder } })
const [mobile] = await once(site, 'message')

/**
 * Shows one decimal below 100 and none from there on: 12.34 becomes 12.3 ms, and 123.4 becomes 123
 * ms.
 */
const ms = (value) => `${value.toFixed(value < 100 ? 1 : 0)} ms`
const { empty, cold, again: laterStart, loggedIn, scriptBytes } = await measureFirstPage(address, mobile)
/**
 * Relates a time to the empty page, so that the target holds on fast and slow machines: 300 ms
 * against 200 ms gives 1.50.
 */
const timesEmpty = (time) => `${ms(time)} (${(time / empty).toFixed(2)} times the empty page; target: at most 1.5)`
console.log(`First page usable, first start:         ${timesEmpty(cold)}`)
console.log(`First page usable, later starts:        ${timesEmpty(laterStart)}`)
console.log(
  `First page usable, user logged in:      ${ms(loggedIn)} (${(loggedIn / laterStart).toFixed(2)} times a later start; target: at most 1.3)`,
)
console.log(`Empty React page, for comparison:       ${ms(empty)}`)
console.log(`Scripts loaded for the first page:      ${(scriptBytes / 1024).toFixed(0)} KB compressed (target: at most 120)`)

/**
 * Shared by all measurements from here on, whereas `measureFirstPage` launches browsers of its
 * own.
 */
const browser = await launch()

/** Opens a page of `tools/bench/pages`, and returns what it has measured. */
async function resultOf(name) {
  const context = await browser.newContext(phone)
  const page = await openPage(context)
  const session = await context.newCDPSession(page)
  // Comes before the page is opened, because the pages start measuring as soon as their scripts
  // run.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await page.goto(`${address}/bench/${name}.html`)
  // Waits for the object that the page sets when it has finished. The limit is two minutes, as the
  // slowed-down rounds can outlast Playwright's usual 30 seconds.
  const result = await (await page.waitForFunction(() => window.result, null, { timeout: 120_000 })).jsonValue()
  await context.close()
  return result
}

const { megabytes, parse, records } = await resultOf('records')
console.log(
  `Reading 20,000 records:                 ${ms(records)} for ${megabytes.toFixed(1)} MB (${(records / parse).toFixed(2)} times JSON.parse; target: at most 3)`,
)
const { narrow, wide } = await resultOf('grid')
console.log(`Drawing a table of 40 rows, 98 columns: ${ms(wide.appears)} (20 columns: ${ms(narrow.appears)})`)
console.log(`  each frame while scrolling it:        ${ms(wide.frame)} (20 columns: ${ms(narrow.frame)})`)

/**
 * Vite runs these modules, because they are TypeScript and import others without file extensions,
 * which Node does not resolve by itself. They run in this process, so `world` can be handed over
 * as an object.
 */
const { module: standIn } = await runnerImport('./stand-in/main.ts')
const { server, world } = standIn.start(port + 1, { folder, quiet: true })
const { module: chatService } = await runnerImport('./tools/bench/chatService.ts')
const { usual, slowest, opened } = await chatService.measureChatService(`ws://localhost:${port + 1}/chat`, world)
console.log(`Delivery of a chat message:             median ${ms(usual)}, slowest of 1,000 ${ms(slowest)}`)
console.log(`Loading the newest of 100,000 messages: ${ms(opened)}`)

const { measureChatPage } = await import('./chatPage.js')
/**
 * Gets `standIn` instead of the running server, because it starts one on its own port and closes
 * it again.
 */
const chatPage = await measureChatPage(standIn, browser, port + 2, folder)
const { opensFresh, opensUsed, opensLong, late } = chatPage
console.log(`Opening a chat, soon after a start:     ${ms(opensFresh)}`)
console.log(`  with five other pages open below it:  ${ms(opensUsed)} (target: the same); a chat of 100,000 messages ${ms(opensLong)}`)
// `late.frames` counts the frames of the chat alone, 6 rounds of 50, thus 300. The empty list is
// scrolled for as many, so both numbers of late frames compare directly.
console.log(
  `Late frames, scrolling 2,000 messages:  ${late.chat} of ${late.frames} (target: no more than an empty list, which has ${late.empty})`,
)
console.log(`Frames per second while idle:           ${chatPage.atRest.toFixed(1)}`)
// The 50 messages a second come from a timer in `measureChatPage` that posts one every 20 ms.
console.log(
  `Typing a character in a chat:           ${ms(chatPage.key)} until it is visible, with 50 new messages a second ${ms(chatPage.busyKey)}`,
)

const { measureDailyUse } = await import('./dailyUse.js')
const { pages, late: lateRows } = await measureDailyUse(standIn, browser, port + 3, folder)
const { firstChat, nextChat, customers, report, webPage } = pages
const describeTimes = ({ frame, content }) => `page visible after ${ms(frame)} (target: at most 100), its content after ${ms(content)}`
console.log(`Opening the first chat after a start:   ${ms(firstChat.content)}, the next ${ms(nextChat.content)} (target: the same)`)
console.log(`Opening the list of customers:          ${describeTimes(customers)}`)
console.log(`Opening a report:                       ${describeTimes(report)}`)
console.log(`Opening a customer's web page:          ${describeTimes(webPage)}`)
// Here too the total is that of one list, 5 rounds of 30 frames, thus 150, and the other list has
// the same.
console.log(
  `Late frames, scrolling 2,000 chats:     ${lateRows.chats} of ${lateRows.frames} (target: no more than 4,000 customers, which have ${lateRows.customers})`,
)

await browser.close()
server.close()
// Needed because the site's worker is still running and would keep the process alive.
process.exit()
