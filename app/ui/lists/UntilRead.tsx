import type { PageState } from '../../core/BaseController'
import { NoDataWidget } from './NoDataWidget'
import { TryAgain } from './TryAgain'
import { Waiting } from './Waiting'

interface UntilReadProps {
  /** The controller's. */
  state: PageState
  read: () => unknown
  /** How many grey rows stand there meanwhile, in a small place. */
  rows?: number
}

/** In place of what a page reads, while it is not there: `{order ? <Facts … /> : <UntilRead state={state} read={getOrder} />}`. */
export function UntilRead({ state, read, rows }: UntilReadProps) {
  if (state === 'ERROR') return <TryAgain onTap={() => read()} />
  return state === 'LOADING' ? <Waiting rows={rows} /> : <NoDataWidget />
}
