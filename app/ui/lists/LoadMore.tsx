import { observer } from 'mobx-react-lite'
import type { PagedList } from '../../core/lists/PagedList'
import { Spinner } from '../images/Spinner'
import styles from './PullRefreshWidget.module.css'

/** Shown below the last row if there are more pages. A tap does the same as pulling up. */
export const LoadMore = observer(function LoadMore({ list, canLoad }: { list: PagedList<any, any>; canLoad: boolean }) {
  if (list.status === 'loadingMore') {
    return (
      <div className={styles.footer}>
        <Spinner />
      </div>
    )
  }
  const text = list.status === 'loadMoreFailed' ? '加载失败' : '上拉加载更多'
  return (
    <button type="button" className={styles.footer} onClick={() => void list.loadMore()}>
      {canLoad ? '取消加载' : text}
    </button>
  )
})
