import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { PendingEntity } from '../../../records/pending'
import { Badge } from '../../../ui/Badge'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { PendingController } from './PendingController'
import styles from './PendingPage.module.css'

/** Pending tasks of the user, with the number of new ones. */
export const PendingPage = observer(function PendingPage() {
  const { entries, onRefresh, openEntry } = useController(PendingController)
  return (
    <BasePage title="公告">
      <PullRefreshWidget onRefresh={onRefresh}>
        {entries.value?.map((entry, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: an entry may come without an id
          <Entry key={index} entry={entry} onOpen={openEntry} />
        ))}
        {!entries.value?.length && <DataPlaceholder source={entries} />}
      </PullRefreshWidget>
    </BasePage>
  )
})

function Entry({ entry, onOpen }: { entry: PendingEntity; onOpen: (entry: PendingEntity) => void }) {
  const { iconUrl, title, overview, unread } = entry
  return (
    <button type="button" className={styles.entry} onClick={() => onOpen(entry)}>
      <QLYNetworkImage url={iconUrl} width={44} height={44} />
      <span className={styles.texts}>
        <strong>{title}</strong>
        <span>{overview}</span>
      </span>
      {unread !== null && <Badge className={styles.badge}>{unread}</Badge>}
    </button>
  )
}
