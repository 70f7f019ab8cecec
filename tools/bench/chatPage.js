import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { median } from './median.js'
import { framesAtRest } from './rest.js'

const frameMs = 1000 / 60
const loaded = 2000

/** Runs in the page: how long each frame takes while something goes on, from one picture to the next. */
const framesDuring = async ([action, count]) => {
  const next = () => new Promise(requestAnimationFrame)
  const run = new Function(`return ${action}`)()
  const times = []
  let last = await next()
  for (let frame = 0; frame < count; frame++) {
    run(frame)
    const now = await next()
    times.push(now - last)
    last = now
  }
  return times
}

/** Runs in the page: milliseconds from a key to the picture that shows it. */
const keyTimes = () => {
  const times = []
  document.addEventListener(
    'beforeinput',
    ({ timeStamp }) => requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - timeStamp))),
    true,
  )
  Object.assign(window, { keyTimes: times })
}

/** What a user of the chat pages waits for. */
export async function measureChatPage(standIn, browser, port) {
  const folder = mkdtempSync(join(tmpdir(), 'bench-chat-'))
  process.env.NODE_ENV = 'production' // the same code, with a page for the kit alone
  await build({ mode: 'development', logLevel: 'error', build: { outDir: folder } })
  const { server, world } = standIn.start(port, { folder, quiet: true })
  const [self] = world.people.users
  const [short, long, mixed] = world.people.customers.slice(20).map(({ imUserId }) => imUserId)
  const withPeer = (userID) => ({ from: self.imUserId, userID })
  world.chat.fill(withPeer(short), 100)
  world.chat.fill(withPeer(long), 100_000)
  fillWithAllKinds(world, self.imUserId, mixed)

  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, isMobile: true, hasTouch: true, locale: 'zh-CN' })
  const page = await context.newPage()
  await page.goto(`http://localhost:${port}`)
  await page.waitForFunction(() => window.app)
  await Promise.all([page.waitForNavigation(), page.evaluate((mobile) => window.app.logIn(mobile), self.mobile)])
  await page.waitForFunction(() => window.app)
  const atRest = await framesAtRest(page)
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const open = (userID) =>
    page.evaluate(async (peer) => {
      const start = performance.now()
      void window.app.pushNamed('/plainChat', { args: { userID: peer } })
      while (!document.querySelector('[role=log] [data-own]')) await new Promise(requestAnimationFrame)
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now() - start
    }, userID)
  const close = () => page.evaluate(() => window.app.pop())

  const opening = { short: [], long: [] }
  await open(short) // fetches the code of the page
  await close()
  for (let round = 0; round < 5; round++) {
    opening.short.push(await open(short))
    await close()
    opening.long.push(await open(long))
    await close()
  }

  await open(mixed)
  await page.evaluate(async () => {
    const log = document.querySelector('[role=log]')
    for (let [height, quiet] = [0, 0]; quiet < 10; quiet = log.scrollHeight > height ? 0 : quiet + 1) {
      height = log.scrollHeight
      log.scrollTo({ top: 0 })
      await new Promise((resolve) => setTimeout(resolve, 50))
    }
  })
  const scrolling = await page.evaluate(framesDuring, ['() => document.querySelector("[role=log]").scrollBy({ top: 30 })', 300])

  await page.evaluate(keyTimes)
  await page.getByRole('textbox', { name: '消息' }).tap()
  await page.keyboard.type('这是一段用来测量输入速度的文字', { delay: 60 })
  const keys = await page.evaluate(() => window.keyTimes.splice(0))

  const burst = setInterval(() => world.chat.postText({ from: mixed, userID: self.imUserId }, '又来一条'), 20)
  await page.keyboard.type('消息很多的时候也能打字', { delay: 100 })
  clearInterval(burst)
  const busyKeys = await page.evaluate(() => window.keyTimes.splice(0))

  await context.close()
  server.close()
  return {
    atRest,
    opensShort: median(opening.short),
    opensLong: median(opening.long),
    slowFrames: scrolling.filter((time) => time > 1.5 * frameMs).length,
    frames: scrolling.length,
    key: median(keys),
    busyKey: median(busyKeys),
  }
}

/** Repeats what people have said elsewhere, pictures and voices and all. */
function fillWithAllKinds(world, self, customer) {
  const said = world.people.customers.flatMap(({ imUserId }) => {
    const query = { userID: imUserId, count: 50, direction: 'older', source: 'cloud' }
    return imUserId === customer ? [] : world.chat.as(self).getHistoryMessageList(query).messageList
  })
  for (let index = 0; index < loaded; index++) {
    const { elemType, ...content } = said[index % said.length]
    const from = index % 3 ? customer : self
    world.chat.post({ from, userID: from === self ? customer : self }, { elemType, ...content })
  }
}
