import { when } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import { wait } from '../../platform/wait'
import { BaseResponse } from '../requests/BaseResponse'
import { PagedList, type PageQuery } from './PagedList'

interface Customer {
  id: number
  name: string
}

const pageSize = 3
const customers = (...ids: number[]): Customer[] => ids.map((id) => ({ id, name: `客户${id}` }))

/** A list with its first three pages shown, and what the back end has and gets asked for from then on. */
async function open(hasTotal = false) {
  const backEnd = {
    stored: customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11),
    asked: [] as number[],
    failing: 0,
    lineMs: 0,
    isReady: Promise.resolve(),
  }
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    backEnd.asked.push(pageNum)
    if (backEnd.lineMs) await wait(backEnd.lineMs)
    const rows = backEnd.stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasTotal ? { rows, total: backEnd.stored.length } : rows
    if (pageNum === 4) await backEnd.isReady
    return new BaseResponse({ code: pageNum === backEnd.failing ? 500 : 200, result })
  })
  await list.reload()
  await list.loadMore()
  await list.loadMore()
  backEnd.asked = []
  return { list, backEnd, shownIds: () => list.rows.map(({ id }) => id) }
}

test.each([
  ['has changed where it is', customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11), [2], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has moved on by new ones', customers(0, 91, 1, 2, 3, 4, 5, 6, 7, 8, 9), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has moved to the top', customers(5, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has left the list', customers(1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
  ['has left as a new one came', customers(0, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
])('looks up one row that %s, and only what it takes', async (_what, stored, asked, shown) => {
  const { list, backEnd, shownIds } = await open()
  backEnd.stored = stored.map((customer) => (customer.id === 5 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(5)
  expect(backEnd.asked).toEqual(asked)
  expect(shownIds()).toEqual(shown)
  expect(list.rows.find(({ id }) => id === 5)?.name).toBe(shown.includes(5) ? '改名' : undefined)
  await list.loadMore()
  expect(shownIds().at(-1)).toBe(stored.at(-1)!.id)
})

test('the last row of a full page is still there after a new one has moved it on', async () => {
  let stored = customers(1, 2, 3)
  const read = async ({ pageNum }: PageQuery) =>
    new BaseResponse({ code: 200, result: stored.slice((pageNum - 1) * pageSize, pageNum * pageSize) })
  const list = new PagedList<Customer>(pageSize, read, { hasMore: (_page, loaded) => loaded < stored.length })
  await list.reload()
  stored = customers(0, 1, 2, 3)
  expect(await list.refreshRow(3)).toBeDefined()
})

test('a row is still there after another one has left, and it has moved up by a page', async () => {
  const { list, backEnd } = await open()
  backEnd.stored = backEnd.stored.slice(1)
  expect(await list.refreshRow(7)).toBeDefined()
})

test('what is new on top is found there, though another row has left the only page', async () => {
  let stored = customers(1, 2, 3, 4)
  const list = new PagedList<Customer>(
    pageSize,
    async ({ pageNum }) => new BaseResponse({ code: 200, result: stored.slice((pageNum - 1) * pageSize, pageNum * pageSize) }),
  )
  await list.reload()
  stored = customers(0, 1, 3, 4)
  await list.refreshRow(2)
  expect(await list.refreshTop()).toEqual(customers(0))
  await list.loadMore()
  expect(list.rows).toEqual(stored)
})

test('a row that has left does not come back with a late answer about another one', async () => {
  const { list, backEnd, shownIds } = await open()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.isReady = promise
  backEnd.stored = customers(1, 2, 3, 4, 5, 6, 8, 9, 10, 11)
  const first = list.refreshRow(7)
  await expect.poll(() => backEnd.asked).toContain(4)
  backEnd.isReady = Promise.resolve()
  backEnd.stored = customers(1, 2, 3, 4, 5, 6, 8, 10, 11)
  await list.refreshRow(9)
  resolve()
  await first
  expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 8])
})

test('a late answer about a row does not bring back how it stood before', async () => {
  const { list, backEnd } = await open()
  await list.loadMore()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.isReady = promise
  const first = list.refreshRow(10)
  backEnd.isReady = Promise.resolve()
  backEnd.stored = backEnd.stored.map((customer) => (customer.id === 10 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(10)
  resolve()
  await first
  expect(list.rows.find(({ id }) => id === 10)?.name).toBe('改名')
})

test.each([false, true])(
  'whoever takes a customer and goes on sees all others, even if the next page comes first: %s',
  async (comesFirst) => {
    for (const id of [1, 5, 9]) {
      const { list, backEnd } = await open()
      backEnd.stored = backEnd.stored.filter((customer) => customer.id !== id)
      const nextPage = list.loadMore()
      if (comesFirst) await nextPage
      await Promise.all([list.refreshRow(id), nextPage])
      expect(list.rows).toEqual(backEnd.stored)
    }
  },
)

/** Customers leave one after the other while the list is asked for more, on a line whose answers cross. Colleagues take some, too. */
async function crossing(seed: number, hasColleagues: boolean) {
  let last = seed
  const random = (below: number) => {
    last = (last * 48271) % 2147483647
    return last % below
  }
  const moment = async () => {
    for (let left = random(20); left >= 0; left--) await Promise.resolve()
  }
  let stored = customers(...Array(26).keys())
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    await moment()
    const rows = stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasColleagues ? { rows, total: stored.length } : rows
    await moment()
    return new BaseResponse({ code: 200, result })
  })
  for (const _page of [1, 2, 3]) await (list.isLoaded ? list.loadMore() : list.reload())
  const fresh: Customer[] = []
  const leave = () => {
    const { id } = list.rows[random(list.rows.length)]!
    stored = stored.filter((customer) => customer.id !== id)
    return list.refreshRow(id)
  }
  const leaveUnseen = async () => {
    stored = stored.toSpliced(random(stored.length), 1)
  }
  const doings: (() => Promise<unknown>)[] = [
    leave,
    leave,
    list.loadMore,
    list.loadMore,
    list.refreshInPlace,
    async () => fresh.push(...(await list.refreshTop())),
  ]
  if (hasColleagues) doings.push(leaveUnseen)
  const underWay: Promise<unknown>[] = []
  for (let step = 0; step < 12; step++) {
    underWay.push(doings[random(doings.length)]!())
    await moment()
  }
  await Promise.all(underWay)
  while (list.hasMore) await list.loadMore()
  const shown = hasColleagues ? list.rows.filter(({ id }) => stored.some((customer) => customer.id === id)) : list.rows
  return { shown, stored, fresh }
}

test.each([false, true])(
  'nobody is missing, twice or back, and nobody passes for new, whatever crosses, with colleagues: %s',
  async (hasColleagues) => {
    for (let seed = 1; seed <= 200; seed++) {
      const { shown, stored, fresh } = await crossing(seed, hasColleagues)
      expect(shown, `round ${seed}`).toEqual(stored)
      expect(fresh, `round ${seed}`).toEqual([])
    }
  },
)

test('the rows of another question are not gone on with after this one has failed', async () => {
  const { list, backEnd, shownIds } = await open()
  backEnd.failing = 1
  await list.reload()
  backEnd.failing = 0
  backEnd.stored = customers(21, 22, 23, 24)
  await list.loadMore()
  expect(shownIds()).toEqual([21, 22, 23])
})

test('whoever waits for a reload goes on, also where all is read once more as soon as it has come', async () => {
  const { list } = await open()
  const reloading = list.reload()
  when(() => list.status === 'idle', list.refreshInPlace)
  expect(await reloading).toBe(true)
})

test.each([
  ['somebody else takes one', false],
  ['one is taken just as the line fails', true],
])('nobody is missing on the next page when %s', async (_what, fails) => {
  const { list, backEnd } = await open(!fails)
  backEnd.stored = backEnd.stored.filter(({ id }) => id !== 5)
  backEnd.failing = 2
  if (fails) await list.refreshRow(5)
  backEnd.failing = 0
  await list.loadMore()
  expect(list.rows).toEqual(backEnd.stored)
})

test('who takes a customer and goes on gets the next page with the last one, and no others', async () => {
  const { list, backEnd } = await open(true)
  backEnd.stored = backEnd.stored.filter(({ id }) => id !== 5)
  await list.refreshRow(5)
  backEnd.asked = []
  await list.loadMore()
  expect(backEnd.asked).toEqual([3, 4])
  expect(list.rows).toEqual(backEnd.stored)
})

test('who comes back to a list and goes on at once has each page read once', async () => {
  const { list, backEnd } = await open()
  await Promise.all([list.refreshInPlace(), list.loadMore()])
  expect(backEnd.asked).toEqual([1, 2, 3, 4])
  expect(list.rows).toEqual(backEnd.stored)
})

test('the next page comes soon, though the line has swallowed the question for what is shown', async () => {
  const { list, backEnd } = await open()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  backEnd.lineMs = 15_000
  void list.refreshInPlace()
  backEnd.lineMs = 0
  void list.loadMore()
  await vi.advanceTimersByTimeAsync(3000)
  expect(list.rows).toEqual(backEnd.stored)
})

test('who takes six customers one after the other on a slow line sets off few requests', async () => {
  const { list, backEnd } = await open(true)
  backEnd.lineMs = 20
  const underWay: Promise<unknown>[] = []
  for (const id of [7, 6, 5, 4, 3, 2]) {
    backEnd.stored = backEnd.stored.filter((customer) => customer.id !== id)
    underWay.push(list.refreshRow(id))
    await wait(5)
  }
  await Promise.all(underWay)
  expect(backEnd.asked.length).toBeLessThanOrEqual(24)
  await list.loadMore()
  expect(list.rows).toEqual(backEnd.stored)
})

test('rows that share an id are all shown', async () => {
  const stored = customers(1, 1, 1, 1, 1)
  const read = async ({ pageNum }: PageQuery) =>
    new BaseResponse({ code: 200, result: { rows: stored.slice((pageNum - 1) * pageSize, pageNum * pageSize), total: 5 } })
  const list = new PagedList<Customer, any>(pageSize, read)
  await list.reload()
  await list.loadMore()
  expect(list.rows).toEqual(stored)
  await list.refreshInPlace()
  expect(list.rows).toEqual(stored)
})

test('an answer without data found nobody, and ends the list on a further page', async () => {
  const answers = [customers(1, 2, 3), null, null]
  const list = new PagedList<Customer>(pageSize, async () => new BaseResponse({ code: 200, result: answers.shift() ?? null }))
  await list.reload()
  await list.loadMore()
  expect([list.rows.length, list.hasMore]).toEqual([3, false])
  await list.reload()
  expect([list.rows, list.hasMore, list.isLoaded]).toEqual([[], false, true])
})

test.each([
  ['it says so', { records: [1], hasNext: true }, true],
  ['it says that there is none', { rows: [1, 2, 3], hasNext: false }, false],
  ['all were counted', { list: [1, 2, 3], count: 3 }, false],
  ['more were counted', { data: [1, 2], total: 9 }, true],
  ['the page is full', [1, 2, 3], true],
  ['the page is not full', [1, 2], false],
  ['the page is empty, whatever it says', { records: [], hasNext: true, total: 9 }, false],
])('there is more after a page as %s', async (_rule, result, hasMore) => {
  const list = new PagedList<number, unknown>(pageSize, async () => new BaseResponse({ code: 200, result }))
  await list.reload()
  expect(list.hasMore).toBe(hasMore)
})
