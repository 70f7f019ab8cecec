import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { PagedList } from '../../core/lists/PagedList'
import { NoDataWidget } from './NoDataWidget'
import { PullRefreshWidget } from './PullRefreshWidget'
import styles from './RefreshableList.module.css'
import { Rows, type RowsProps } from './Rows'
import { Skeleton } from './Skeleton'
import { TryAgain, tryAgainText } from './TryAgain'

/** Either `row` draws each row, or `children` draw the whole content. */
type ContentProps<T> = RowsProps<T> | { list: PagedList<T, any>; children: ReactNode }

type RefreshableListProps<T> = ContentProps<T> & {
  /** Scrolls with the rows, above them. */
  header?: ReactNode
  /** Shown when there are no rows; null shows nothing. */
  empty?: ReactNode
  /** Shown below the last row if there are no more pages. */
  end?: ReactNode
  /** Called after pulling down, instead of reloading the list. Resolves to false if it failed. */
  onRefresh?: () => Promise<unknown>
  enablePullDown?: boolean
}

/** A paged list with pull-to-refresh. After a failed reload, it keeps the old rows and offers to retry above them. */
export const RefreshableList = observer(function RefreshableList<T>({
  header,
  empty = <NoDataWidget />,
  end,
  onRefresh,
  enablePullDown,
  ...contentProps
}: RefreshableListProps<T>) {
  const { list } = contentProps
  const hasRows = list.rows.length > 0
  return (
    <PullRefreshWidget list={list} onRefresh={onRefresh} enablePullDown={enablePullDown}>
      {hasRows && list.status === 'reloadFailed' && (
        <button type="button" className={styles.outdated} aria-label={tryAgainText} onClick={() => void list.reload()}>
          {list.failure ? `${list.failure}，点击重试` : tryAgainText}
        </button>
      )}
      {header}
      {hasRows ? 'children' in contentProps ? contentProps.children : <Rows {...contentProps} /> : <EmptyList list={list} empty={empty} />}
      {hasRows && !list.hasMore && end}
    </PullRefreshWidget>
  )
})

const EmptyList = observer(function EmptyList({ list, empty }: { list: PagedList<any, any>; empty: ReactNode }) {
  if (list.status === 'reloadFailed') return <TryAgain onTap={list.reload} reason={list.failure} />
  if (list.isLoaded) return empty
  return list.status === 'reloading' && <Skeleton />
})
