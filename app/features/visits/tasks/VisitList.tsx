import { observer } from 'mobx-react-lite'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import type { ExternalTaskController } from './ExternalTaskController'
import { VisitCard } from './VisitCard'
import styles from './VisitList.module.css'

/** The visits of one tab. Where they are not those that were asked for last, it says so. */
export const VisitList = observer(function VisitList({ controller, tab }: { controller: ExternalTaskController; tab: number }) {
  const list = controller.lists[tab]!
  const isOutdated = list.status === 'reloadFailed' && list.rows.length > 0
  return (
    <RefreshableList
      list={list}
      rowKey={({ id }) => id ?? ''}
      row={(visit) => <VisitCard visit={visit} tab={tab} controller={controller} />}
      divided
      header={
        isOutdated && (
          <button type="button" className={styles.outdated} onClick={() => void list.reload()}>
            获取失败，点击重试
          </button>
        )
      }
    />
  )
})
