import { countLateFrames, measureFrames } from './frames.js'
import { median } from './median.js'
import { logIn, openPage, phone, slowDown } from './phone.js'
import { countFramesAtRest } from './rest.js'

const mixedCount = 2000

/** Runs in the page. Measures the milliseconds from each key press until the character is visible. */
const measureKeyTimes = () => {
  const times = []
  document.addEventListener(
    'beforeinput',
    ({ timeStamp }) => requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - timeStamp))),
    true,
  )
  Object.assign(window, { keyTimes: times })
}

/** Opens the app with a user logged in. After `settle`, slows the processor down. */
async function openPhone(browser, port, mobile, settle = async () => {}) {
  const page = await openPage(await browser.newContext(phone))
  await logIn(page, `http://localhost:${port}`, mobile)
  await settle(page)
  await slowDown(page)
  return page
}

/** Opens several pages above each other. */
async function openPages(page) {
  for (const name of ['/searchCustomers', '/dealList', '/notice', '/myWallet', '/systemSet']) {
    await page.evaluate((route) => void window.app.pushNamed(route), name)
    await page.waitForTimeout(1000)
  }
}

/** Returns the milliseconds until a new chat page shows its messages. Then closes it, and waits until it is gone. */
async function openChat(page, userID) {
  const time = await page.evaluate(async (peer) => {
    const start = performance.now()
    void window.app.pushNamed('/plainChat', { args: { userID: peer } })
    while (!document.querySelector('[role=log] [data-own]')) await new Promise(requestAnimationFrame)
    await new Promise((resolve) => setTimeout(resolve))
    return performance.now() - start
  }, userID)
  await page.evaluate(() => window.app.pop())
  await page.waitForFunction(() => !document.querySelector('[role=log]'))
  await page.waitForTimeout(200)
  return time
}

/** Runs in the page. Covers the chat with an empty list of the same height. */
const addEmptyList = () => {
  const { clientHeight, scrollHeight } = document.querySelector('[role=log]')
  const list = document.body.appendChild(document.createElement('div'))
  list.id = 'emptyList'
  list.style = `position:fixed;inset:0 0 auto;z-index:9;height:${clientHeight}px;overflow:auto;background:white`
  list.innerHTML = `<div style="height:${scrollHeight}px"></div>`
}

/** Counts late frames while scrolling the chat and the empty list, in turns, so that other load on the machine affects both. */
async function scrollInTurns(page) {
  await page.evaluate(addEmptyList)
  const lateFrames = { chat: 0, empty: 0, frames: 0 }
  const lists = { chat: '[role=log]', empty: '#emptyList' }
  for (let round = 0; round < 6; round++) {
    for (const [name, selector] of Object.entries(lists)) {
      await page.evaluate((isShown) => {
        document.querySelector('#emptyList').hidden = !isShown
      }, name === 'empty')
      await page.waitForTimeout(300) // showing the other list causes late frames, which should not count
      const times = await page.evaluate(measureFrames, [`() => document.querySelector("${selector}").scrollBy({ top: 30 })`, 50])
      lateFrames[name] += countLateFrames(times)
      if (name === 'chat') lateFrames.frames += times.length
    }
  }
  await page.evaluate(() => document.querySelector('#emptyList').remove())
  return lateFrames
}

/** Measures how quickly chats open, scroll and respond to typing. */
export async function measureChatPage(standIn, browser, port, folder) {
  const { server, world } = standIn.start(port, { folder, quiet: true })
  const [self, colleague] = world.people.users
  const [shortChatID, longChatID, mixedChatID] = world.people.customers.slice(20).map(({ imUserId }) => imUserId)
  world.chat.fill({ from: self.imUserId, userID: shortChatID }, 100)
  world.chat.fill({ from: colleague.imUserId, userID: shortChatID }, 100)
  world.chat.fill({ from: self.imUserId, userID: longChatID }, 100_000)
  fillWithAllKinds(world, self.imUserId, mixedChatID)

  let atRest = 0
  const freshPage = await openPhone(browser, port, colleague.mobile)
  const usedPage = await openPhone(browser, port, self.mobile, async (page) => {
    atRest = await countFramesAtRest(page) // also opens all tabs, as a user does during the day
    await openPages(page)
  })
  const openingTimes = { fresh: [], used: [], long: [] }
  // Not counted, because the first chat also loads the code of the page.
  for (const page of [freshPage, usedPage]) await openChat(page, shortChatID)
  for (let round = 0; round < 9; round++) {
    openingTimes.fresh.push(await openChat(freshPage, shortChatID))
    openingTimes.used.push(await openChat(usedPage, shortChatID))
    openingTimes.long.push(await openChat(usedPage, longChatID))
  }
  await freshPage.context().close()

  const page = usedPage
  await page.evaluate((peer) => void window.app.pushNamed('/plainChat', { args: { userID: peer } }), mixedChatID)
  await page.waitForFunction(() => document.querySelector('[role=log] [data-own]'))
  await page.evaluate(async () => {
    const log = document.querySelector('[role=log]')
    for (let [height, quietRounds] = [0, 0]; quietRounds < 10; quietRounds = log.scrollHeight > height ? 0 : quietRounds + 1) {
      height = log.scrollHeight
      log.scrollTo({ top: 0 })
      await new Promise((resolve) => setTimeout(resolve, 50))
    }
  })
  const lateFrames = await scrollInTurns(page)

  await page.evaluate(measureKeyTimes)
  await page.getByRole('textbox', { name: '消息' }).tap()
  await page.keyboard.type('这是一段用来测量输入速度的文字', { delay: 60 })
  const typingTimes = await page.evaluate(() => window.keyTimes.splice(0))

  const burstTimer = setInterval(() => world.chat.postText({ from: mixedChatID, userID: self.imUserId }, '又来一条'), 20)
  await page.keyboard.type('消息很多的时候也能打字', { delay: 100 })
  clearInterval(burstTimer)
  const busyTypingTimes = await page.evaluate(() => window.keyTimes.splice(0))

  await page.context().close()
  server.close()
  return {
    atRest,
    opensFresh: median(openingTimes.fresh),
    opensUsed: median(openingTimes.used),
    opensLong: median(openingTimes.long),
    late: lateFrames,
    key: median(typingTimes),
    busyKey: median(busyTypingTimes),
  }
}

/** Fills a chat with copies of messages from other chats, so that it has all types. */
function fillWithAllKinds(world, self, customer) {
  const messages = world.people.customers.flatMap(({ imUserId }) => {
    const query = { userID: imUserId, count: 50, direction: 'older', source: 'cloud' }
    return imUserId === customer ? [] : world.chat.as(self).getHistoryMessageList(query).messageList
  })
  for (let index = 0; index < mixedCount; index++) {
    const { elemType, ...content } = messages[index % messages.length]
    const from = index % 3 ? customer : self
    world.chat.post({ from, userID: from === self ? customer : self }, { elemType, ...content })
  }
}
