import { observer } from 'mobx-react-lite'
import type { PageState } from '../../core/BaseController'
import { NoDataWidget } from './NoDataWidget'
import { TryAgain } from './TryAgain'
import { Waiting } from './Waiting'

interface Answer {
  status: 'idle' | 'reading' | 'failed'
  failure?: string | null
  isLoaded?: boolean
  read: () => unknown
}

interface UntilReadProps {
  /** Mostly a `SingleAnswer`. */
  answer?: Answer
  state?: PageState
  read?: () => unknown
  /** How many grey rows stand there meanwhile, in a small place. */
  rows?: number
}

/** In place of what a page reads, while it is not there: `{order.value ? <Facts … /> : <UntilRead answer={order} />}`. */
export const UntilRead = observer(function UntilRead({ answer, state, read, rows }: UntilReadProps) {
  const { status, failure, isLoaded } = answer ?? { status: state === 'ERROR' ? 'failed' : 'idle', isLoaded: state === 'EMPTY' }
  if (status === 'failed') return <TryAgain onTap={() => (answer?.read ?? read!)()} reason={failure} />
  return isLoaded ? <NoDataWidget /> : <Waiting rows={rows} />
})
