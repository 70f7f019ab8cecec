import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { PagedList } from '../../core/lists/PagedList'
import { NoDataWidget } from './NoDataWidget'
import { PullRefreshWidget } from './PullRefreshWidget'
import styles from './RefreshableList.module.css'
import { Rows, type RowsProps } from './Rows'
import { TryAgain, tryAgainText } from './TryAgain'
import { Waiting } from './Waiting'

/** Rows that the list draws, or `children` that draw what is in it in a way of their own. */
type Drawn<T> = RowsProps<T> | { list: PagedList<T, any>; children: ReactNode }

type RefreshableListProps<T> = Drawn<T> & {
  /** Scrolls with the rows, above them. */
  header?: ReactNode
  /** Shown when there are no rows; null shows nothing. */
  empty?: ReactNode
  /** Below the last row, when there is no more. */
  end?: ReactNode
  /** What pulling down does, where it is not to reload the list. Answers false when it failed. */
  onRefresh?: () => Promise<unknown>
  enablePullDown?: boolean
}

/**
 * The rows of a paged list: pulled down they are read anew, and near their end the next page comes by itself. Where they are
 * not those that were asked for last, it says so.
 */
export const RefreshableList = observer(function RefreshableList<T>({
  header,
  empty = <NoDataWidget />,
  end,
  onRefresh,
  enablePullDown,
  ...rows
}: RefreshableListProps<T>) {
  const { list } = rows
  const hasRows = list.rows.length > 0
  return (
    <PullRefreshWidget list={list} onRefresh={onRefresh} enablePullDown={enablePullDown}>
      {hasRows && list.status === 'reloadFailed' && (
        <button type="button" className={styles.outdated} aria-label={tryAgainText} onClick={() => void list.reload()}>
          {list.failure ? `${list.failure}，点击重试` : tryAgainText}
        </button>
      )}
      {header}
      {hasRows ? 'children' in rows ? rows.children : <Rows {...rows} /> : <Nothing list={list} empty={empty} />}
      {hasRows && !list.hasMore && end}
    </PullRefreshWidget>
  )
})

const Nothing = observer(function Nothing({ list, empty }: { list: PagedList<any, any>; empty: ReactNode }) {
  if (list.status === 'reloadFailed') return <TryAgain onTap={list.reload} reason={list.failure} />
  if (list.isLoaded) return empty
  return list.status === 'reloading' && <Waiting />
})
