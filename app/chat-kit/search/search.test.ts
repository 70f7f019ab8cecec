import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { sendOptions } from '../../../stand-in/chat/testClients'
import { button } from '../../../test/button'
import { openChatPage } from '../../../test/chat'
import { compose } from '../../../test/compose'
import { chat } from '../../platform/chat'
import { wait } from '../../platform/wait'

const field = () => page.getByRole('searchbox')
const getHits = () => button(/第\d+条消息/)

test('shows only results for the current keyword, and opens the chat at a result, from where it scrolls in both directions', async () => {
  await openChatPage('/plainSearch', ({ chat }, self) => {
    chat.fill({ from: self, userID: 'c5003' }, 700)
    return { userID: 'c5003' }
  })
  await field().fill('第6')
  const moreButton = button('更多聊天记录')
  await expect.element(getHits().first()).toHaveTextContent('第699条消息')
  await expect.element(page.getByRole('mark').first()).toHaveTextContent('第6')

  // Results without the new keyword disappear before the next response arrives.
  await field().fill('第35')
  expect(
    getHits()
      .all()
      .filter((hit) => !hit.element().textContent.includes('第35')),
  ).toEqual([])
  await expect.element(getHits().first()).toHaveTextContent('第359条消息')
  await expect.element(moreButton).not.toBeInTheDocument()

  await button(/第355条消息/).click()
  await expect.element(page.getByRole('log').getByText('第355条消息')).toBeInViewport()
  const log = page.getByRole('log').element()
  log.dispatchEvent(new WheelEvent('wheel')) // otherwise the list scrolls back to the result while it is being drawn
  for (const [step, expectedText] of [
    [-700, '第330条消息'],
    [700, '第380条消息'],
  ] as const) {
    await expect
      .poll(async () => {
        log.scrollBy({ top: step })
        await new Promise(requestAnimationFrame) // waits until the rows are drawn
        return page.getByRole('log').getByText(expectedText).query()
      })
      .not.toBeNull()
  }
})

test('a search result stays in sight while a slow phone draws the long texts around it', async () => {
  await openChatPage('/plainSearch', ({ chat }, self) => {
    for (let number = 1; number <= 400; number++)
      chat.postText(
        number % 2 ? { from: self, userID: 'c5003' } : { from: 'c5003', userID: self },
        `第${number}条消息${number % 3 ? '' : '，很长'.repeat(100)}`,
      )
    return { userID: 'c5003' }
  })
  await field().fill('第35')
  const hit = button(/第355条消息/)
  await expect.element(hit).toBeVisible()
  const slowUntil = performance.now() + 3000
  const drawSlowly = () => {
    const end = performance.now() + 200
    while (performance.now() < end);
    if (end < slowUntil) requestAnimationFrame(drawSlowly)
  }
  requestAnimationFrame(drawSlowly)
  ;(hit.element() as HTMLElement).click()
  while (performance.now() < slowUntil) await wait(10)
  await expect.element(page.getByRole('log').getByText('第355条消息')).toBeInViewport()
})

test('the button for more results is shown until all are loaded', async () => {
  await openChatPage('/plainSearch', ({ chat }, self) => {
    chat.fill({ from: self, userID: 'c5003' }, 65)
    return { userID: 'c5003' }
  })
  await field().fill('条消息')
  const getScroller = () => getHits().first().element().closest('[class*=rows]')!
  const moreButton = button('更多聊天记录')
  for (const lastText of ['第36条消息', '第6条消息', '第1条消息']) {
    await expect
      .poll(() => {
        getScroller().scrollTo(0, 1e6)
        return getHits().all().at(-1)?.element().textContent
      })
      .toContain(lastText)
    if (lastText !== '第1条消息') await moreButton.click()
  }
  await expect.element(moreButton).not.toBeInTheDocument()
})

test('a search result shows only the part of a long text around the keyword', async () => {
  await openChatPage('/plainSearch', ({ chat }, self) => {
    chat.postText({ from: self, userID: 'c5003' }, `${'前'.repeat(3000)}竹简${'后面又有竹简'.repeat(1000)}`)
    return { userID: 'c5003' }
  })
  await field().fill('竹简')
  const hit = button(/竹简/)
  await expect.element(hit).toHaveTextContent(/…前{12}竹简后面又有竹简/)
  expect(hit.element().textContent.length).toBeLessThan(500)
})

test('a message that could not be sent is found, and the chat opens at it', async () => {
  const receiver = 'c5003'
  const { world, self } = await openChatPage('/plainSearch', ({ chat }, ownID) => {
    chat.fill({ from: ownID, userID: receiver }, 50)
    return { userID: receiver }
  })
  await chat.getHistoryMessageList({ userID: receiver, count: 20, direction: 'older', source: 'cloud' })
  const { data } = await chat.createText('刷单返利')
  await chat.sendMessage(sendOptions(data!.id, { receiver }))
  for (let index = 0; index < 50; index++) world.chat.postText({ from: receiver, userID: self }, `后来${index}`)
  await field().fill('返利')
  await expect.element(button(/刷单返利/)).toBeVisible()
  await compose('kan')
  await button(/刷单返利/).click() // the click works although a word is being composed
  const log = page.getByRole('log')
  await expect.element(log.getByText('刷单返利')).toBeInViewport()
  await expect.element(log.getByText('第50条消息')).toBeInViewport()
  await expect.element(log.getByText('后来0')).toBeInViewport()
})
