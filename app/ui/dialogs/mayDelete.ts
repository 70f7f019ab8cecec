import type { PagedList } from '../../core/lists/PagedList'
import { watchPlace } from '../../core/pages/navigator'
import { refuse } from '../../core/pages/toast'
import { waitFor } from '../../core/pages/waitFor'
import { showSelectDialogNew } from './showSelectDialogNew'

interface Deleting<Row> {
  list: PagedList<Row, any>
  /** As the user sees it. */
  row: Row
  /** What several people write in it. */
  textOf: (row: Row) => string
}

type Question = Parameters<typeof showSelectDialogNew>

/** Asked before a row goes that several people write in. What somebody else has written there since stands below the question. */
export async function mayDelete<Row extends { id: unknown }>({ list, row, textOf }: Deleting<Row>, ...[question, options]: Question) {
  const isHere = watchPlace()
  const now = await waitFor(list.refreshRow(row.id))
  if (!isHere()) return false
  if (!now) return refuse('该内容已被删除')
  const isChanged = textOf(now) !== textOf(row)
  return showSelectDialogNew(isChanged ? `${question}\n\n内容已被他人修改：\n${textOf(now)}` : question, options)
}
