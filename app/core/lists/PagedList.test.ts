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

/** Opens a list with three loaded pages. The back end records the page numbers in `asked`. */
async function open(hasTotal = false) {
  const backEnd = {
    stored: customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11),
    asked: [] as number[],
    failing: 0,
    latencyMs: 0,
    page4Ready: Promise.resolve(),
  }
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    backEnd.asked.push(pageNum)
    if (backEnd.latencyMs) await wait(backEnd.latencyMs)
    const rows = backEnd.stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasTotal ? { rows, total: backEnd.stored.length } : rows
    if (pageNum === 4) await backEnd.page4Ready
    return new BaseResponse({ code: pageNum === backEnd.failing ? 500 : 200, result })
  })
  await list.reload()
  await list.loadMore()
  await list.loadMore()
  backEnd.asked = []
  return { list, backEnd, shownIds: () => list.rows.map(({ id }) => id) }
}

test.each([
  ['has changed in place', customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11), [2], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['new rows have pushed down', customers(0, 91, 1, 2, 3, 4, 5, 6, 7, 8, 9), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has moved to the top', customers(5, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has left the list', customers(1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
  ['has left the list while a new one came', customers(0, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
])('refreshRow reads only the pages that it needs for a row that %s', async (_what, stored, asked, shown) => {
  const { list, backEnd, shownIds } = await open()
  backEnd.stored = stored.map((customer) => (customer.id === 5 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(5)
  expect(backEnd.asked).toEqual(asked)
  expect(shownIds()).toEqual(shown)
  expect(list.rows.find(({ id }) => id === 5)?.name).toBe(shown.includes(5) ? '改名' : undefined)
  await list.loadMore()
  expect(shownIds().at(-1)).toBe(stored.at(-1)!.id)
})

test('refreshRow finds the last row of a full page after a new row has pushed it to the next page', async () => {
  let stored = customers(1, 2, 3)
  const read = async ({ pageNum }: PageQuery) =>
    new BaseResponse({ code: 200, result: stored.slice((pageNum - 1) * pageSize, pageNum * pageSize) })
  const list = new PagedList<Customer>(pageSize, read, { hasMore: (_page, loaded) => loaded < stored.length })
  await list.reload()
  stored = customers(0, 1, 2, 3)
  expect(await list.refreshRow(3)).toBeDefined()
})

test('refreshRow finds a row that moved to the previous page because another row was removed', async () => {
  const { list, backEnd } = await open()
  backEnd.stored = backEnd.stored.slice(1)
  expect(await list.refreshRow(7)).toBeDefined()
})

test('refreshTop finds a new row after another one was removed from the only loaded page', async () => {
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

test('a late response about one row does not restore another row that was removed', async () => {
  const { list, backEnd, shownIds } = await open()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.page4Ready = promise
  backEnd.stored = customers(1, 2, 3, 4, 5, 6, 8, 9, 10, 11)
  const first = list.refreshRow(7)
  await expect.poll(() => backEnd.asked).toContain(4)
  backEnd.page4Ready = Promise.resolve()
  backEnd.stored = customers(1, 2, 3, 4, 5, 6, 8, 10, 11)
  await list.refreshRow(9)
  resolve()
  await first
  expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 8])
})

test('a late response does not overwrite a newer version of a row', async () => {
  const { list, backEnd } = await open()
  await list.loadMore()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.page4Ready = promise
  const first = list.refreshRow(10)
  backEnd.page4Ready = Promise.resolve()
  backEnd.stored = backEnd.stored.map((customer) => (customer.id === 10 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(10)
  resolve()
  await first
  expect(list.rows.find(({ id }) => id === 10)?.name).toBe('改名')
})

test.each(['while', 'after'])('refreshing a deleted row %s the next page loads does not skip another row', async (moment) => {
  for (const id of [1, 5, 9]) {
    const { list, backEnd } = await open()
    backEnd.stored = backEnd.stored.filter((customer) => customer.id !== id)
    const nextPage = list.loadMore()
    if (moment === 'after') await nextPage
    await Promise.all([list.refreshRow(id), nextPage])
    expect(list.rows).toEqual(backEnd.stored)
  }
})

/** Removes rows and loads pages in random order, with responses out of order. Colleagues are other users, who also remove rows. */
async function runRandomSteps(seed: number, hasColleagues: boolean) {
  let last = seed
  const random = (below: number) => {
    last = (last * 48271) % 2147483647
    return last % below
  }
  const randomDelay = async () => {
    for (let left = random(20); left >= 0; left--) await Promise.resolve()
  }
  let stored = customers(...Array(26).keys())
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    await randomDelay()
    const rows = stored.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasColleagues ? { rows, total: stored.length } : rows
    await randomDelay()
    return new BaseResponse({ code: 200, result })
  })
  for (const _page of [1, 2, 3]) await (list.isLoaded ? list.loadMore() : list.reload())
  const fresh: Customer[] = []
  const removeRow = () => {
    const { id } = list.rows[random(list.rows.length)]!
    stored = stored.filter((customer) => customer.id !== id)
    return list.refreshRow(id)
  }
  const removeUnnoticed = async () => {
    stored = stored.toSpliced(random(stored.length), 1)
  }
  const actions: (() => Promise<unknown>)[] = [
    removeRow,
    removeRow,
    list.loadMore,
    list.loadMore,
    list.refreshInPlace,
    async () => fresh.push(...(await list.refreshTop())),
  ]
  if (hasColleagues) actions.push(removeUnnoticed)
  const pending: Promise<unknown>[] = []
  for (let step = 0; step < 12; step++) {
    pending.push(actions[random(actions.length)]!())
    await randomDelay()
  }
  await Promise.all(pending)
  while (list.hasMore) await list.loadMore()
  const shown = hasColleagues ? list.rows.filter(({ id }) => stored.some((customer) => customer.id === id)) : list.rows
  return { shown, stored, fresh }
}

test.each([false, true])(
  'rows are neither lost, duplicated nor restored when requests overlap (other users also remove rows: %s)',
  async (hasColleagues) => {
    for (let seed = 1; seed <= 200; seed++) {
      const { shown, stored, fresh } = await runRandomSteps(seed, hasColleagues)
      expect(shown, `round ${seed}`).toEqual(stored)
      expect(fresh, `round ${seed}`).toEqual([])
    }
  },
)

test('loadMore after a failed reload starts with the first page, because the old rows may belong to another filter', async () => {
  const { list, backEnd, shownIds } = await open()
  backEnd.failing = 1
  await list.reload()
  backEnd.failing = 0
  backEnd.stored = customers(21, 22, 23, 24)
  await list.loadMore()
  expect(shownIds()).toEqual([21, 22, 23])
})

test('a changed filter applies from the next reload on, unless the reload fails', async () => {
  let name = '王'
  let code = 200
  const asked: string[] = []
  const read = async ({ pageNum }: PageQuery, filter: { name: string }) => {
    asked.push(`${filter.name}${pageNum}`)
    return new BaseResponse({ code, result: [1, 2, 3].map((place) => pageNum * 10 + place) })
  }
  const list = new PagedList<number>(pageSize, read, { getParams: () => ({ name }) })
  await list.reload()
  name = '李'
  await list.loadMore()
  await list.refreshInPlace()
  expect(asked.splice(0)).toEqual(['王1', '王2', '王1', '王2'])
  code = 500
  await list.reload()
  code = 200
  await list.refreshRow(21)
  expect(asked.splice(0)).toEqual(['李1', '王2'])
  await list.reload()
  await list.loadMore()
  expect(asked).toEqual(['李1', '李2'])
})

test('refreshRow still finds a shown row while a reload with another filter is pending', async () => {
  let name = '王'
  const read = vi.fn(async (_page: PageQuery, filter: { name: string }) => {
    return new BaseResponse({ code: 200, result: filter.name === '王' ? customers(1) : customers(2) })
  })
  const list = new PagedList<Customer>(pageSize, read, { getParams: () => ({ name }) })
  await list.reload()
  name = '李'
  read.mockReturnValueOnce(new Promise(() => {}))
  void list.reload()
  expect(await list.refreshRow(1)).toMatchObject({ id: 1 })
  expect(await list.refreshTop()).toEqual([])
})

test('reload resolves even if a refresh starts as soon as it has ended', async () => {
  const { list } = await open()
  const reloading = list.reload()
  void when(() => list.status === 'idle', list.refreshInPlace)
  expect(await reloading).toBe(true)
})

test.each([
  ['another user has removed one', false],
  ['one was removed but could not be looked up', true],
])('the next page skips no row when %s', async (_what, fails) => {
  const { list, backEnd } = await open(!fails)
  backEnd.stored = backEnd.stored.filter(({ id }) => id !== 5)
  backEnd.failing = 2
  if (fails) await list.refreshRow(5)
  backEnd.failing = 0
  await list.loadMore()
  expect(list.rows).toEqual(backEnd.stored)
})

test('loadMore after removing a row reads only the last page again, besides the next one', async () => {
  const { list, backEnd } = await open(true)
  backEnd.stored = backEnd.stored.filter(({ id }) => id !== 5)
  await list.refreshRow(5)
  backEnd.asked = []
  await list.loadMore()
  expect(backEnd.asked).toEqual([3, 4])
  expect(list.rows).toEqual(backEnd.stored)
})

test('loadMore during a refresh reads no page twice', async () => {
  const { list, backEnd } = await open()
  await Promise.all([list.refreshInPlace(), list.loadMore()])
  expect(backEnd.asked).toEqual([1, 2, 3, 4])
  expect(list.rows).toEqual(backEnd.stored)
})

test('loadMore does not wait long for a refresh whose requests are stuck', async () => {
  const { list, backEnd } = await open()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  backEnd.latencyMs = 15_000
  void list.refreshInPlace()
  backEnd.latencyMs = 0
  void list.loadMore()
  await vi.advanceTimersByTimeAsync(3000)
  expect(list.rows).toEqual(backEnd.stored)
})

test('removing six rows quickly on a slow connection causes few requests', async () => {
  const { list, backEnd } = await open(true)
  backEnd.latencyMs = 20
  const pending: Promise<unknown>[] = []
  for (const id of [7, 6, 5, 4, 3, 2]) {
    backEnd.stored = backEnd.stored.filter((customer) => customer.id !== id)
    pending.push(list.refreshRow(id))
    await wait(5)
  }
  await Promise.all(pending)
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

test('a response without data means no rows, and ends the list', async () => {
  const answers = [customers(1, 2, 3), null, null]
  const list = new PagedList<Customer>(pageSize, async () => new BaseResponse({ code: 200, result: answers.shift() ?? null }))
  await list.reload()
  await list.loadMore()
  expect([list.rows.length, list.hasMore]).toEqual([3, false])
  await list.reload()
  expect([list.rows, list.hasMore, list.isLoaded]).toEqual([[], false, true])
})

test.each([
  ['`hasNext` is true', { records: [1], hasNext: true }, true],
  ['`hasNext` is false', { rows: [1, 2, 3], hasNext: false }, false],
  ['the total is reached', { list: [1, 2, 3], count: 3 }, false],
  ['the total is higher', { data: [1, 2], total: 9 }, true],
  ['the page is full', [1, 2, 3], true],
  ['the page is not full', [1, 2], false],
  ['the page is empty, but `hasNext` is true', { records: [], hasNext: true, total: 9 }, false],
])('knows whether there are more pages when %s', async (_rule, result, hasMore) => {
  const list = new PagedList<number, unknown>(pageSize, async () => new BaseResponse({ code: 200, result }))
  await list.reload()
  expect(list.hasMore).toBe(hasMore)
})
