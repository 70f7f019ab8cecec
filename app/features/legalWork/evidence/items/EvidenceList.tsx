import { observer } from 'mobx-react-lite'
import MoreIcon from '~icons/ph/caret-down'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { NoDataLine } from '../../../../ui/lists/NoDataLine'
import { tryAgainText } from '../../../../ui/lists/TryAgain'
import { useReading } from '../../../../ui/lists/useReading'
import { Waiting } from '../../../../ui/lists/Waiting'
import { withoutRepeats } from '../../../../ui/lists/withoutRepeats'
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
  useReading(evidence)
  if (rows.length === 0) {
    if (status === 'reloadFailed') return <MoreButton text={tryAgainText} onTap={reload} />
    return isLoaded ? <NoDataLine text="暂无证据" /> : <Waiting />
  }
  return (
    <div className={styles.list}>
      {withoutRepeats(rows, ({ id }) => id ?? '').map((item) => (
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
