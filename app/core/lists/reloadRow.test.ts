import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { PagedList } from './PagedList'
import { reloadRow } from './reloadRow'

/** Opens a list with two rows per page. `pageReady` delays the second page. */
async function openList(ids: (number | null)[] = [1, 2, 3, 4]) {
  const backEnd = { ids, pageReady: Promise.resolve() }
  const list = new PagedList<{ id: number | null }>(2, async ({ pageNum }) => {
    if (pageNum === 2) await backEnd.pageReady
    return new BaseResponse({ code: 200, result: backEnd.ids.slice((pageNum - 1) * 2, pageNum * 2).map((id) => ({ id })) })
  })
  await list.reload()
  return { list, backEnd }
}

test('a row on a page that is not loaded is found, and a deleted one is reported as gone', async () => {
  const { list, backEnd } = await openList()
  expect(await reloadRow(list, 3)).toEqual({ id: 3 })
  backEnd.ids = [1, 2, 4]
  await list.reload()
  expect(await reloadRow(list, 3)).toBeNull()
})

test('rows on pages that are not loaded are found, even if several are read at once', async () => {
  const { list } = await openList([1, 2, 3, 4, 5, 6, 7, 8])
  const rows = await Promise.all([3, 5, 7].map((id) => reloadRow(list, id)))
  expect(rows).toEqual([{ id: 3 }, { id: 5 }, { id: 7 }])
})

test('a row is not reported as gone if the list has been cleared, or if the row has no id', async () => {
  const { list } = await openList([1, null])
  expect(await reloadRow(list, null)).toBeUndefined()
  list.clear()
  expect(await reloadRow(list, 1)).toBeUndefined()
})

test('a shown row is read at once, even while the next page is loading', async () => {
  const { list, backEnd } = await openList()
  backEnd.pageReady = new Promise(() => {})
  void list.loadMore()
  expect(await reloadRow(list, 1)).toEqual({ id: 1 })
})
