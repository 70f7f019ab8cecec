import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../test/render'
import { PagedList } from '../../core/lists/PagedList'
import { BaseResponse } from '../../core/requests/BaseResponse'
import { onlineChanged } from '../../platform/app'
import { RefreshableList } from './RefreshableList'

/** The rows on the simulated back end, and whether it responds. */
const backEnd = { ids: [] as number[], isUp: true }
const readPage = vi.fn(async ({ pageNum, pageSize }: { pageNum: number; pageSize: number }) => {
  const result = backEnd.ids.slice((pageNum - 1) * pageSize, pageNum * pageSize)
  return new BaseResponse({ code: backEnd.isUp ? 200 : 500, result })
})
const requestedPages = () => readPage.mock.calls.map(([{ pageNum }]) => pageNum)
const createIds = (count: number, firstId = 1) => Array.from({ length: count }, (_, index) => firstId + index)

beforeEach(() => {
  Object.assign(backEnd, { ids: [], isUp: true })
  readPage.mockClear()
})
afterEach(() => void vi.useRealTimers())

async function openList(storedIds: number[], pageSize = 20) {
  backEnd.ids = storedIds
  const list = new PagedList<number>(pageSize, readPage)
  await list.reload()
  render(<RefreshableList list={list} rowKey={(id) => id} row={(id) => <div style={{ height: 50 }}>客户{id}</div>} />)
  await expect.poll(() => document.querySelector('[class*=scroller]')).not.toBeNull()
  return { list, scroller: document.querySelector<HTMLElement>('[class*=scroller]')! }
}

/** Puts a finger on the list, and keeps it there until `letGo` is called. */
function touch(scroller: HTMLElement) {
  const send = (type: string, y: number) => {
    const touches = type === 'touchend' ? [] : [new Touch({ identifier: 1, target: scroller, clientX: 100, clientY: y })]
    scroller.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }
  send('touchstart', 300)
  return {
    pull(distance: number) {
      for (const fraction of [0.1, 0.5, 1]) send('touchmove', 300 + distance * fraction)
    },
    letGo: () => send('touchend', 0),
  }
}

test.each([
  { isUp: true, end: '加载完毕' },
  { isUp: false, end: '获取失败' },
])('pulling down reloads an empty list and shows the result: $end', async ({ isUp, end }) => {
  const { scroller } = await openList([])
  await expect.element(page.getByText('暂无数据')).toBeVisible()
  const finger = touch(scroller)
  finger.pull(40)
  await expect.element(page.getByText('下拉刷新')).toBeVisible()
  finger.pull(150)
  await expect.element(page.getByText('释放立即刷新')).toBeVisible()
  expect(requestedPages()).toEqual([1])

  backEnd.isUp = isUp
  const { promise: responded, resolve: respond } = Promise.withResolvers<void>()
  readPage.mockImplementationOnce(async () => {
    await responded
    return new BaseResponse({ code: isUp ? 200 : 500, result: [] as number[] })
  })
  finger.letGo()
  await expect.element(page.getByText('正在刷新')).toBeVisible()
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  respond()
  await expect.element(page.getByText(end)).toBeVisible()
  await vi.runAllTimersAsync()
  await expect.element(page.getByText('下拉刷新')).not.toBeVisible()
  expect(requestedPages()).toEqual([1, 1])
})

test('a pull continues even if the row under the finger is removed', async () => {
  const { list } = await openList(createIds(5))
  const row = page.getByText('客户1', { exact: true })
  await expect.element(row).toBeVisible()
  const removedRow = row.element() as HTMLElement
  const finger = touch(removedRow)
  finger.pull(40)
  backEnd.ids = createIds(5, 101)
  await list.reload()
  await expect.poll(() => removedRow.isConnected).toBe(false)
  finger.pull(150)
  await expect.element(page.getByText('释放立即刷新')).toBeVisible()
  finger.letGo()
  await expect.element(page.getByText('下拉刷新')).not.toBeVisible()
  expect(requestedPages()).toEqual([1, 1, 1])
})

test('does not refresh if the list is pushed back before it is released', async () => {
  const { scroller } = await openList(createIds(5))
  const finger = touch(scroller)
  finger.pull(150)
  finger.pull(20)
  finger.letGo()
  await expect.element(page.getByText('正在刷新')).not.toBeInTheDocument()
  expect(requestedPages()).toEqual([1])
})

test('loads the next page before the end is reached, and none after the last', async () => {
  const { scroller } = await openList(createIds(50))
  await expect.element(page.getByText('客户1', { exact: true })).toBeVisible()
  expect(requestedPages()).toEqual([1])
  const scrollToEnd = () => {
    scroller.scrollTop = scroller.scrollHeight
    return page.getByText('客户50').query()
  }
  await expect.poll(scrollToEnd).not.toBeNull()
  await expect.element(page.getByText('上拉加载更多')).not.toBeInTheDocument()
  expect(requestedPages()).toEqual([1, 2, 3])
})

test('loads more pages until the screen is full, and after a failure when pulled up', async () => {
  readPage
    .mockResolvedValueOnce(new BaseResponse({ code: 200, result: createIds(3) }))
    .mockResolvedValueOnce(new BaseResponse({ code: 500 }))
  const { scroller } = await openList(createIds(5), 3)
  await expect.element(page.getByText('加载失败')).toBeVisible()
  const finger = touch(scroller)
  finger.pull(-80)
  await expect.element(page.getByText('取消加载')).toBeVisible()
  finger.letGo()
  await expect.element(page.getByText('客户5')).toBeVisible()
  expect(requestedPages()).toEqual([1, 2, 2])
})

test.each(['reload', 'loadMore'] as const)('retries a failed request when the phone is back online: %s', async (method) => {
  const { list } = await openList(createIds(5), 3)
  backEnd.isUp = false
  await list[method]()
  backEnd.isUp = true
  onlineChanged.fire(true)
  await expect.poll(() => list.status).toBe('idle')
})

test('rows can be tapped, even immediately after scrolling', async () => {
  const { scroller } = await openList(createIds(40), 40)
  const rowAt = (y: number) => document.elementFromPoint(100, y)!.textContent
  await expect.poll(() => rowAt(125)).toBe('客户3')
  scroller.scrollTop = 500
  await expect.poll(() => rowAt(125)).toBe('客户13')
})

test('shows a row only once if new rows have pushed it to the next page', async () => {
  const { list, scroller } = await openList(createIds(40))
  backEnd.ids = [...createIds(3, 101), ...createIds(40)]
  await list.loadMore()
  await expect.poll(() => scroller.scrollHeight).toBeGreaterThan(37 * 50)
  scroller.scrollTop = 800
  await expect.element(page.getByText('客户21', { exact: true })).toBeVisible()
  for (const id of [18, 19, 20]) expect(page.getByText(`客户${id}`, { exact: true }).elements()).toHaveLength(1)
})

test('keeps pages that are loaded during a refresh', async () => {
  const { list } = await openList(createIds(60))
  const refreshing = list.refreshInPlace()
  await list.loadMore()
  await refreshing
  expect(list.rows).toEqual(createIds(40))
  await list.loadMore()
  expect(list.rows).toEqual(createIds(60))
})

test('keeps the visible rows in place when rows are added above them', async () => {
  const { list, scroller } = await openList(createIds(60), 60)
  await expect.element(page.getByText('客户1', { exact: true })).toBeVisible()
  scroller.scrollTop = 1010
  await expect.element(page.getByText('客户25')).toBeVisible()
  const topOf = (text: string) => page.getByText(text, { exact: true }).element().getBoundingClientRect().top
  const oldTop = topOf('客户25')

  backEnd.ids = [...createIds(3, 101), ...createIds(57)]
  await list.refreshInPlace()
  await expect.poll(() => scroller.scrollTop).toBe(1160)
  await expect.poll(() => topOf('客户25')).toBe(oldTop)

  await list.reload()
  await expect.poll(() => scroller.scrollTop).toBe(0)
})

test.each([
  ['loads when it first appears', false, [1]],
  ['with `isManual` does not load by itself', true, []],
])('a list %s', async (_what, isManual, pages) => {
  backEnd.ids = createIds(3)
  const list = new PagedList<number>(20, readPage, { isManual })
  render(<RefreshableList list={list} rowKey={(id) => id} row={(id) => <p>客户{id}</p>} header={<h1>客户</h1>} />)
  await expect.element(page.getByRole('heading')).toBeVisible()
  await expect.poll(requestedPages).toEqual(pages)
  expect(list.rows).toHaveLength(pages.length * 3)
})
