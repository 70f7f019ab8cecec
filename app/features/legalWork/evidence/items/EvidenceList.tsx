import { observer } from 'mobx-react-lite'
import MoreIcon from '~icons/ph/caret-down'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { NoDataLine } from '../../../../ui/lists/NoDataLine'
import { removeDuplicates } from '../../../../ui/lists/removeDuplicates'
import { Skeleton } from '../../../../ui/lists/Skeleton'
import { tryAgainText } from '../../../../ui/lists/TryAgain'
import { useAutoLoad } from '../../../../ui/lists/useAutoLoad'
import type { OpenCategory } from '../categories/CategoryLists'
import type { EvidenceLibraryController } from '../EvidenceLibraryController'
import { EvidenceCard } from './EvidenceCard'
import styles from './EvidenceList.module.css'

interface EvidenceListProps {
  evidence: OpenCategory['evidence']
  controller: EvidenceLibraryController
}

/** The loaded evidence of an open category. */
export const EvidenceList = observer(function EvidenceList({ evidence, controller }: EvidenceListProps) {
  const { rows, status, isLoaded, hasMore, reload, loadMore } = evidence
  useAutoLoad(evidence)
  if (rows.length === 0) {
    if (status === 'reloadFailed') return <MoreButton text={tryAgainText} onTap={reload} />
    return isLoaded ? <NoDataLine text="暂无证据" /> : <Skeleton />
  }
  return (
    <div className={styles.list}>
      {removeDuplicates(rows, ({ id }) => id ?? '').map((item) => (
        <EvidenceCard key={String(item.id)} item={item} controller={controller} />
      ))}
      {hasMore && <MoreButton text={status === 'loadMoreFailed' ? '加载失败，点击重试' : '加载更多'} onTap={loadMore} />}
    </div>
  )
})

const MoreButton = ({ text, onTap }: { text: string; onTap: () => Promise<unknown> }) => (
  <TapButton className={styles.more} onTap={onTap}>
    {text}
    <MoreIcon />
  </TapButton>
)
