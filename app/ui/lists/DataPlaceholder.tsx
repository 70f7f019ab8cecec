import { observer } from 'mobx-react-lite'
import type { RemoteValue } from '../../core/remoteValues/RemoteValue'
import { NoDataWidget } from './NoDataWidget'
import { Skeleton } from './Skeleton'
import { TryAgain } from './TryAgain'

interface DataPlaceholderProps {
  source: RemoteValue<any>
  /** The number of placeholder rows, for a small area. */
  rows?: number
}

/**
 * Placeholder for data that is still loading or failed to load:
 * `{order.value ? <Facts … /> : <DataPlaceholder source={order} />}`.
 */
export const DataPlaceholder = observer(function DataPlaceholder({ source, rows }: DataPlaceholderProps) {
  const { status, failure, isLoaded, load } = source
  if (status === 'failed') return <TryAgain onTap={() => load()} reason={failure} />
  return isLoaded ? <NoDataWidget /> : <Skeleton rows={rows} />
})
