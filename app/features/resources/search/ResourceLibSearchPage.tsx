import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { bind } from '../../../ui/fields/bind'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { ResourceRow } from '../files/ResourceRow'
import styles from './ResourceLibSearchPage.module.css'
import { ResourceSearchController } from './ResourceSearchController'

/** Finds folders and files in the whole library, by their names. */
export const ResourceLibSearchPage = observer(function ResourceLibSearchPage() {
  const controller = useController(ResourceSearchController)
  const { entries, search } = controller
  return (
    <BasePage title="搜索资源" top={<SearchBar hint="搜索" {...bind(controller, 'keyword')} onSearch={() => void search()} autoFocus />}>
      <RefreshableList
        list={entries}
        header={<ResultCount />}
        rowKey={({ id }) => id ?? ''}
        row={(entry) => <ResourceRow entry={entry} controller={controller} />}
      />
    </BasePage>
  )
})

const ResultCount = observer(function ResultCount() {
  const { searched, entries } = useController(ResourceSearchController)
  if (!searched || !entries.isLoaded) return null
  return (
    <p className={styles.found} role="status">
      以下是 “<span className={styles.searched}>{searched}</span>” 在所有资源库中搜索的结果，共 <strong>{entries.total ?? 0}</strong> 条
    </p>
  )
})
