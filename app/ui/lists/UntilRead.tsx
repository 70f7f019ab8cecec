import { observer } from 'mobx-react-lite'
import type { SingleAnswer } from '../../core/answers/SingleAnswer'
import { NoDataWidget } from './NoDataWidget'
import { TryAgain } from './TryAgain'
import { Waiting } from './Waiting'

interface UntilReadProps {
  answer: SingleAnswer<any>
  /** The number of placeholder rows, for a small area. */
  rows?: number
}

/** Placeholder for data that is still loading or failed to load: `{order.value ? <Facts … /> : <UntilRead answer={order} />}`. */
export const UntilRead = observer(function UntilRead({ answer, rows }: UntilReadProps) {
  const { status, failure, isLoaded, read } = answer
  if (status === 'failed') return <TryAgain onTap={() => read()} reason={failure} />
  return isLoaded ? <NoDataWidget /> : <Waiting rows={rows} />
})
