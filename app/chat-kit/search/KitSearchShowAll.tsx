import { observer } from 'mobx-react-lite'
import MoreIcon from '~icons/ph/caret-down'
import SearchIcon from '~icons/ph/magnifying-glass'
import type { PagedList } from '../../core/lists/PagedList'
import { Spinner } from '../../ui/images/Spinner'
import { NoDataWidget } from '../../ui/lists/NoDataWidget'
import { Skeleton } from '../../ui/lists/Skeleton'
import { TryAgain } from '../../ui/lists/TryAgain'
import styles from './KitSearchShowAll.module.css'

interface KitSearchShowAllProps {
  results: PagedList<any, any>
  isEmpty: boolean
}

/** Below the search results: a button for more, or the reason why there are none. */
export const KitSearchShowAll = observer(function KitSearchShowAll({ results, isEmpty }: KitSearchShowAllProps) {
  const { status, hasMore } = results
  if (status === 'reloadFailed') return <TryAgain onTap={results.reload} />
  if (status === 'reloading') return isEmpty && <Skeleton />
  if (isEmpty) return <NoDataWidget text="没有找到相关聊天记录" />
  if (!hasMore) return null
  return (
    <button type="button" className={styles.more} onClick={results.loadMore}>
      <SearchIcon />
      <span className={styles.text}>{status === 'loadMoreFailed' ? '加载失败，点击重试' : '更多聊天记录'}</span>
      {status === 'loadingMore' ? <Spinner /> : <MoreIcon />}
    </button>
  )
})
