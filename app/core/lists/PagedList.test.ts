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

/** Opens a list with three loaded pages. The back end records the page numbers in `requestedPages`. */
async function openList(hasTotal = false) {
  const backEnd = {
    storedRows: customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11),
    requestedPages: [] as number[],
    failingPage: 0,
    latencyMs: 0,
    page4Ready: Promise.resolve(),
  }
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    backEnd.requestedPages.push(pageNum)
    if (backEnd.latencyMs) await wait(backEnd.latencyMs)
    const rows = backEnd.storedRows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasTotal ? { rows, total: backEnd.storedRows.length } : rows
    if (pageNum === 4) await backEnd.page4Ready
    return new BaseResponse({ code: pageNum === backEnd.failingPage ? 500 : 200, result })
  })
  await list.reload()
  await list.loadMore()
  await list.loadMore()
  backEnd.requestedPages = []
  return { list, backEnd, shownIds: () => list.rows.map(({ id }) => id) }
}

test.each([
  ['has changed in place', customers(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11), [2], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['new rows have pushed down', customers(0, 91, 1, 2, 3, 4, 5, 6, 7, 8, 9), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has moved to the top', customers(5, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['has left the list', customers(1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
  ['has left the list while a new one came', customers(0, 1, 2, 3, 4, 6, 7, 8, 9, 10, 11), [2, 1, 3], [1, 2, 3, 4, 6, 7, 8, 9]],
])('refreshRow reads only the pages that it needs for a row that %s', async (_what, storedRows, requestedPages, expectedIds) => {
  const { list, backEnd, shownIds } = await openList()
  backEnd.storedRows = storedRows.map((customer) => (customer.id === 5 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(5)
  expect(backEnd.requestedPages).toEqual(requestedPages)
  expect(shownIds()).toEqual(expectedIds)
  expect(list.rows.find(({ id }) => id === 5)?.name).toBe(expectedIds.includes(5) ? '改名' : undefined)
  await list.loadMore()
  expect(shownIds().at(-1)).toBe(storedRows.at(-1)!.id)
})

test('refreshRow finds the last row of a full page after a new row has pushed it to the next page', async () => {
  let storedRows = customers(1, 2, 3)
  const read = async ({ pageNum }: PageQuery) =>
    new BaseResponse({ code: 200, result: storedRows.slice((pageNum - 1) * pageSize, pageNum * pageSize) })
  const list = new PagedList<Customer>(pageSize, read, { hasMore: (_page, loaded) => loaded < storedRows.length })
  await list.reload()
  storedRows = customers(0, 1, 2, 3)
  expect(await list.refreshRow(3)).toBeDefined()
})

test('refreshRow finds a row that moved to the previous page because another row was removed', async () => {
  const { list, backEnd } = await openList()
  backEnd.storedRows = backEnd.storedRows.slice(1)
  expect(await list.refreshRow(7)).toBeDefined()
})

test('refreshRow finds a row that many new rows have pushed down, although some others were removed', async () => {
  const { list, backEnd } = await openList(true)
  backEnd.storedRows = customers(...Array.from({ length: 20 }, (_, index) => 100 + index), 1, 4, 5, 6, 7, 8, 9, 10, 11)
  expect(await list.refreshRow(5)).toBeDefined()
})

test('refreshTop finds a new row after another one was removed from the only loaded page', async () => {
  let storedRows = customers(1, 2, 3, 4)
  const list = new PagedList<Customer>(
    pageSize,
    async ({ pageNum }) => new BaseResponse({ code: 200, result: storedRows.slice((pageNum - 1) * pageSize, pageNum * pageSize) }),
  )
  await list.reload()
  storedRows = customers(0, 1, 3, 4)
  await list.refreshRow(2)
  expect(await list.refreshTop()).toEqual(customers(0))
  await list.loadMore()
  expect(list.rows).toEqual(storedRows)
})

test('a late response about one row does not restore another row that was removed', async () => {
  const { list, backEnd, shownIds } = await openList()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.page4Ready = promise
  backEnd.storedRows = customers(1, 2, 3, 4, 5, 6, 8, 9, 10, 11)
  const staleRefresh = list.refreshRow(7)
  await expect.poll(() => backEnd.requestedPages).toContain(4)
  backEnd.page4Ready = Promise.resolve()
  backEnd.storedRows = customers(1, 2, 3, 4, 5, 6, 8, 10, 11)
  await list.refreshRow(9)
  resolve()
  await staleRefresh
  expect(shownIds()).toEqual([1, 2, 3, 4, 5, 6, 8])
})

test('a late response does not overwrite a newer version of a row', async () => {
  const { list, backEnd } = await openList()
  await list.loadMore()
  const { promise, resolve } = Promise.withResolvers<void>()
  backEnd.page4Ready = promise
  const staleRefresh = list.refreshRow(10)
  backEnd.page4Ready = Promise.resolve()
  backEnd.storedRows = backEnd.storedRows.map((customer) => (customer.id === 10 ? { ...customer, name: '改名' } : customer))
  await list.refreshRow(10)
  resolve()
  await staleRefresh
  expect(list.rows.find(({ id }) => id === 10)?.name).toBe('改名')
})

test.each(['while', 'after'])('refreshing a deleted row %s the next page loads does not skip another row', async (timing) => {
  for (const id of [1, 5, 9]) {
    const { list, backEnd } = await openList()
    backEnd.storedRows = backEnd.storedRows.filter((customer) => customer.id !== id)
    const nextPage = list.loadMore()
    if (timing === 'after') await nextPage
    await Promise.all([list.refreshRow(id), nextPage])
    expect(list.rows).toEqual(backEnd.storedRows)
  }
})

/** Removes rows and loads pages in random order, with responses out of order. Colleagues are other users, who also remove rows. */
async function runRandomSteps(seed: number, hasColleagues: boolean) {
  let state = seed
  const random = (limit: number) => {
    state = (state * 48271) % 2147483647
    return state % limit
  }
  const randomDelay = async () => {
    for (let ticks = random(20); ticks >= 0; ticks--) await Promise.resolve()
  }
  let storedRows = customers(...Array(26).keys())
  const list = new PagedList<Customer, any>(pageSize, async ({ pageNum }) => {
    await randomDelay()
    const rows = storedRows.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    const result = hasColleagues ? { rows, total: storedRows.length } : rows
    await randomDelay()
    return new BaseResponse({ code: 200, result })
  })
  for (const _page of [1, 2, 3]) await (list.isLoaded ? list.loadMore() : list.reload())
  const newRows: Customer[] = []
  const removeRow = () => {
    const { id } = list.rows[random(list.rows.length)]!
    storedRows = storedRows.filter((customer) => customer.id !== id)
    return list.refreshRow(id)
  }
  const removeByColleague = async () => {
    storedRows = storedRows.toSpliced(random(storedRows.length), 1)
  }
  const actions: (() => Promise<unknown>)[] = [
    removeRow,
    removeRow,
    list.loadMore,
    list.loadMore,
    list.refreshInPlace,
    async () => newRows.push(...(await list.refreshTop())),
  ]
  if (hasColleagues) actions.push(removeByColleague)
  const pending: Promise<unknown>[] = []
  for (let step = 0; step < 12; step++) {
    pending.push(actions[random(actions.length)]!())
    await randomDelay()
  }
  await Promise.all(pending)
  while (list.hasMore) await list.loadMore()
  const shownRows = hasColleagues ? list.rows.filter(({ id }) => storedRows.some((customer) => customer.id === id)) : list.rows
  return { shownRows, storedRows, newRows }
}

test.each([false, true])(
  'rows are neither lost, duplicated nor restored when requests overlap (other users also remove rows: %s)',
  async (hasColleagues) => {
    for (let seed = 1; seed <= 200; seed++) {
      const { shownRows, storedRows, newRows } = await runRandomSteps(seed, hasColleagues)
      expect(shownRows, `round ${seed}`).toEqual(storedRows)
      expect(newRows, `round ${seed}`).toEqual([])
    }
  },
)

test('loadMore after a failed reload starts with the first page, because the old rows may belong to another filter', async () => {
  const { list, backEnd, shownIds } = await openList()
  backEnd.failingPage = 1
  await list.reload()
  backEnd.failingPage = 0
  backEnd.storedRows = customers(21, 22, 23, 24)
  await list.loadMore()
  expect(shownIds()).toEqual([21, 22, 23])
})

test('a changed filter applies from the next reload on, unless the reload fails', async () => {
  let name = '王'
  let code = 200
  const requestedPages: string[] = []
  const read = async ({ pageNum }: PageQuery, filter: { name: string }) => {
    requestedPages.push(`${filter.name}${pageNum}`)
    return new BaseResponse({ code, result: [1, 2, 3].map((index) => pageNum * 10 + index) })
  }
  const list = new PagedList<number>(pageSize, read, { getParams: () => ({ name }) })
  await list.reload()
  name = '李'
  await list.loadMore()
  await list.refreshInPlace()
  expect(requestedPages.splice(0)).toEqual(['王1', '王2', '王1', '王2'])
  code = 500
  await list.reload()
  code = 200
  await list.refreshRow(21)
  expect(requestedPages.splice(0)).toEqual(['李1', '王2'])
  await list.reload()
  await list.loadMore()
  expect(requestedPages).toEqual(['李1', '李2'])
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

test('refreshRow does not report a row as deleted if a search with another filter ends first', async () => {
  let name = '王'
  const read = async (_page: PageQuery, filter: { name: string }) => {
    await wait(filter.name === '王' ? 50 : 0)
    return new BaseResponse({ code: 200, result: filter.name === '王' ? customers(1) : customers(2) })
  }
  const list = new PagedList<Customer>(pageSize, read, { getParams: () => ({ name }) })
  await list.reload()
  name = '李'
  const searching = list.reload()
  const refreshing = list.refreshRow(1)
  await searching
  expect(list.rows).toEqual(customers(2))
  expect(await refreshing).toMatchObject({ id: 1 })
  expect(list.rows).toEqual(customers(2))
})

test('reload resolves even if a refresh starts as soon as the rows have loaded', async () => {
  const { list } = await openList()
  const reloading = list.reload()
  void when(() => list.status === 'idle', list.refreshInPlace)
  expect(await reloading).toBe(true)
})

test.each([
  ['another user has removed one', false],
  ['one was removed but could not be looked up', true],
])('the next page skips no row when %s', async (_what, isLookupFailing) => {
  const { list, backEnd } = await openList(!isLookupFailing)
  backEnd.storedRows = backEnd.storedRows.filter(({ id }) => id !== 5)
  backEnd.failingPage = 2
  if (isLookupFailing) await list.refreshRow(5)
  backEnd.failingPage = 0
  await list.loadMore()
  expect(list.rows).toEqual(backEnd.storedRows)
})

test('loadMore after removing a row reads only the last page again, besides the next one', async () => {
  const { list, backEnd } = await openList(true)
  backEnd.storedRows = backEnd.storedRows.filter(({ id }) => id !== 5)
  await list.refreshRow(5)
  backEnd.requestedPages = []
  await list.loadMore()
  expect(backEnd.requestedPages).toEqual([3, 4])
  expect(list.rows).toEqual(backEnd.storedRows)
})

test('loadMore during a refresh reads no page twice', async () => {
  const { list, backEnd } = await openList()
  await Promise.all([list.refreshInPlace(), list.loadMore()])
  expect(backEnd.requestedPages).toEqual([1, 2, 3, 4])
  expect(list.rows).toEqual(backEnd.storedRows)
})

test('loadMore does not wait long for a refresh whose requests are stuck', async () => {
  const { list, backEnd } = await openList()
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  backEnd.latencyMs = 15_000
  void list.refreshInPlace()
  backEnd.latencyMs = 0
  void list.loadMore()
  await vi.advanceTimersByTimeAsync(3000)
  expect(list.rows).toEqual(backEnd.storedRows)
})

test('removing six rows quickly on a slow connection causes few requests', async () => {
  const { list, backEnd } = await openList(true)
  backEnd.latencyMs = 20
  const pending: Promise<unknown>[] = []
  for (const id of [7, 6, 5, 4, 3, 2]) {
    backEnd.storedRows = backEnd.storedRows.filter((customer) => customer.id !== id)
    pending.push(list.refreshRow(id))
    await wait(5)
  }
  await Promise.all(pending)
  expect(backEnd.requestedPages.length).toBeLessThanOrEqual(24)
  await list.loadMore()
  expect(list.rows).toEqual(backEnd.storedRows)
})

test('rows that share an id are all shown', async () => {
  const storedRows = customers(1, 1, 1, 1, 1)
  const read = async ({ pageNum }: PageQuery) =>
    new BaseResponse({ code: 200, result: { rows: storedRows.slice((pageNum - 1) * pageSize, pageNum * pageSize), total: 5 } })
  const list = new PagedList<Customer, any>(pageSize, read)
  await list.reload()
  await list.loadMore()
  expect(list.rows).toEqual(storedRows)
  await list.refreshInPlace()
  expect(list.rows).toEqual(storedRows)
})

test('a response without data means no rows, and ends the list', async () => {
  const results = [customers(1, 2, 3), null, null]
  const list = new PagedList<Customer>(pageSize, async () => new BaseResponse({ code: 200, result: results.shift() ?? null }))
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
