import { countLateFrames, measureFrames } from './frames.js'
import { median } from './median.js'
import { logIn, openPage, phone, slowDown } from './phone.js'
import { waitUntilQuiet } from './rest.js'

const startCount = 7
const pauseMs = 500
const rowSelector = '[role=tabpanel]:not([inert]) [style*=contain] button'

/** Runs in the page. Measures the milliseconds from the next tap until the new page is drawn, and until its content is. */
const watchTap = (contentSelector) => {
  const pages = document.querySelectorAll('main').length
  const waitUntilFound = (find) =>
    new Promise((resolve) => {
      const checkPage = () => {
        if (!find()) return
        changes.disconnect()
        resolve(find())
      }
      const changes = new MutationObserver(checkPage)
      changes.observe(document, { childList: true, subtree: true })
      checkPage()
    })
  /** An `IntersectionObserver` gets the time at which the browser has drawn an element. */
  const drawnAt = (element) => new Promise((resolve) => new IntersectionObserver(([{ time }]) => resolve(time)).observe(element))
  const onTap = async ({ timeStamp }) => {
    const page = await waitUntilFound(() => document.querySelectorAll('main')[pages])
    const frameTime = drawnAt(page)
    const contentTime = drawnAt(await waitUntilFound(() => page.querySelector(contentSelector)))
    return { frame: (await frameTime) - timeStamp, content: (await contentTime) - timeStamp }
  }
  window.tapped = new Promise((resolve) => addEventListener('click', (event) => resolve(onTap(event)), { capture: true, once: true }))
}

async function timesOfTap(page, button, content) {
  await page.evaluate(watchTap, content)
  await button.tap()
  const times = await page.evaluate(() => window.tapped)
  await page.waitForTimeout(pauseMs)
  return times
}

async function openTab(page, name) {
  await page.locator('nav:has(> [aria-current]) > button', { hasText: name }).tap()
  await page.waitForTimeout(2 * pauseMs)
}

async function closePages(page, pages = 1) {
  for (let count = 0; count < pages; count++) await page.evaluate(() => window.app.pop())
  await page.waitForTimeout(pauseMs)
}

/** Measures pages that are opened for the first time after a start, and a second chat. */
async function openAll(page, chats) {
  const times = {}
  await openTab(page, '工作台')
  times.customers = await timesOfTap(page, page.getByRole('button', { name: '意向客户', exact: true }), rowSelector)
  times.webPage = await timesOfTap(page, page.locator(rowSelector).first(), 'iframe')
  await closePages(page, 2)
  await openTab(page, '数据看板')
  times.report = await timesOfTap(page, page.getByRole('button', { name: '业绩明细报表' }), 'tbody td')
  await closePages(page)
  await openTab(page, '单聊')
  for (const [label, name] of Object.entries(chats)) {
    times[label] = await timesOfTap(page, page.getByRole('button', { name }), '[role=log] [data-own]')
    await closePages(page)
  }
  return times
}

async function measurePages(browser, address, world) {
  const user = world.people.users[2]
  const [firstCustomer, nextCustomer] = world.people.customers
  for (const { imUserId } of [firstCustomer, nextCustomer]) world.chat.fill({ from: user.imUserId, userID: imUserId }, 100)
  const context = await browser.newContext(phone)
  const loginPage = await openPage(context)
  await logIn(loginPage, address, user.mobile)
  await waitUntilQuiet(loginPage)
  await loginPage.close()

  const times = []
  for (let start = 0; start <= startCount; start++) {
    const page = await openPage(context)
    await page.goto(address)
    await waitUntilQuiet(page)
    await slowDown(page)
    // Swaps the chats at each start, because one of them may be longer.
    const chats = start % 2 ? [firstCustomer, nextCustomer] : [nextCustomer, firstCustomer]
    const opened = await openAll(page, { firstChat: chats[0].name, nextChat: chats[1].name })
    if (start > 0) times.push(opened) // the first start is slower, because the browser has not cached the compiled code yet
    await page.close()
  }
  await context.close()
  const medianOf = (name, part) => median(times.map((opened) => opened[name][part]))
  const names = Object.keys(times[0])
  return Object.fromEntries(names.map((name) => [name, { frame: medianOf(name, 'frame'), content: medianOf(name, 'content') }]))
}

/** Runs in the page. Finds the visible list. */
const findList = () => {
  const isVisible = (element) => !element.closest('[inert]') && element.checkVisibility({ visibilityProperty: true })
  let list = [...document.querySelectorAll('[style*=contain]')].find(isVisible)
  while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement
  window.list = list
}

/** Converts avatars to photos. The stand-in's own are SVG drawings, which take the browser many times as long to draw. */
async function takePhotographs(browser, people) {
  const page = await browser.newPage({ viewport: { width: 88, height: 88 } })
  const dataUrls = []
  for (const { avatar } of people) {
    await page.setContent(`<img style="position:fixed;inset:0;width:100%" src="${avatar}">`)
    dataUrls.push(`data:image/jpeg;base64,${(await page.screenshot({ type: 'jpeg' })).toString('base64')}`)
  }
  await page.close()
  return dataUrls
}

/** Counts late frames while scrolling a list of chats and a list of customers, in turns. */
async function measureLists(browser, address, world) {
  const [chatUser, customerUser] = world.people.users
  const [exampleCustomer] = world.people.customers
  const faces = await takePhotographs(browser, world.people.customers.slice(0, 40))
  for (let index = 0; index < 2000; index++) {
    const userID = `many${index}`
    world.chat.addUser({ userID, nickName: `客户${index}`, faceUrl: faces[index % faces.length] })
    world.chat.postText({ from: userID, userID: chatUser.imUserId }, `第${index}条，请问合同什么时候好？`)
  }
  for (let index = 0; index < 4000; index++)
    world.people.customers.push({
      ...exampleCustomer,
      id: 1_000_000 + index,
      name: `客户${index}`,
      ownerId: customerUser.userId,
      status: '1',
    })

  const openList = async ({ mobile }, show) => {
    const page = await openPage(await browser.newContext(phone))
    await logIn(page, address, mobile)
    await waitUntilQuiet(page)
    await show(page)
    await waitUntilQuiet(page)
    await page.evaluate(findList)
    await slowDown(page)
    return page
  }
  const lists = {
    chats: await openList(chatUser, (page) => openTab(page, '单聊')),
    customers: await openList(customerUser, (page) => page.getByRole('button', { name: '意向客户', exact: true }).tap()),
  }
  const lateFrames = { chats: 0, customers: 0, frames: 0 }
  for (let round = 0; round < 5; round++) {
    for (const [name, page] of Object.entries(lists)) {
      await page.bringToFront()
      await page.waitForTimeout(pauseMs)
      const times = await page.evaluate(measureFrames, ['() => window.list.scrollBy({ top: 30 })', 30])
      lateFrames[name] += countLateFrames(times)
      if (name === 'chats') lateFrames.frames += times.length
    }
  }
  for (const page of Object.values(lists)) await page.context().close()
  return lateFrames
}

/** Measures what users do every day: opening pages and scrolling lists. */
export async function measureDailyUse(standIn, browser, port, folder) {
  const { server, world } = standIn.start(port, { folder, quiet: true })
  const address = `http://localhost:${port}`
  world.responseOverrides.unshift({ path: '/appapi/notice/getNewNotice', body: '{"code":200}' }) // a notice would cover the pages
  const pages = await measurePages(browser, address, world)
  const late = await measureLists(browser, address, world)
  server.close()
  return { pages, late }
}
