import { expect, test } from 'vitest'
import { BaseResponse } from '../requests/BaseResponse'
import { PagedList } from './PagedList'
import { reloadRow } from './reloadRow'

/** Opens a list of four rows on two pages. `pageReady` delays the second one. */
async function openList() {
  const backEnd = { ids: [1, 2, 3, 4], pageReady: Promise.resolve() }
  const list = new PagedList<{ id: number }>(2, async ({ pageNum }) => {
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

test('a shown row is read at once, even while the next page is loading', async () => {
  const { list, backEnd } = await openList()
  backEnd.pageReady = new Promise(() => {})
  void list.loadMore()
  expect(await reloadRow(list, 1)).toEqual({ id: 1 })
})
