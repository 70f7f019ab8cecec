import { observer } from 'mobx-react-lite'
import DownloadsIcon from '~icons/ph/cloud-arrow-down'
import SearchIcon from '~icons/ph/magnifying-glass'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { UnreadBadge } from '../../../ui/Badge'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { Breadcrumbs } from '../../../ui/paths/Breadcrumbs'
import { ResourceRow } from '../files/ResourceRow'
import { ResourceLibController } from './ResourceLibController'
import styles from './ResourceLibPage.module.css'

/** A folder of the library, or its top level. */
export function ResourceLibPage() {
  const controller = useController(ResourceLibController)
  return (
    <BasePage
      title="资源库"
      top={<Breadcrumbs levels={controller.path} />}
      right={
        <>
          <TitleButton label="搜索" icon={<SearchIcon />} onTap={() => void pushNamed('/resourceLibSearch')} />
          <TitleButton label="下载列表" icon={<Downloads />} onTap={() => void pushNamed('/resourceLibProgress')} />
        </>
      }
    >
      <RefreshableList
        list={controller.entries}
        rowKey={({ id }) => id ?? ''}
        row={(entry) => <ResourceRow entry={entry} controller={controller} />}
      />
    </BasePage>
  )
}

const Downloads = observer(function Downloads() {
  return (
    <span className={styles.downloads}>
      <DownloadsIcon />
      <UnreadBadge count={ResourceLibBatchDownLoad.downloadFileList.length} className={styles.count} />
    </span>
  )
})
