import type { State } from './defineStates'
import styles from './StateTag.module.css'

/** Shows the state of a record: `<StateTag state={orderStates.of(order.status)} />`. Renders nothing for an unknown state. */
export const StateTag = ({ state }: { state: State<string> | undefined }) =>
  state && (
    <span className={styles.tag} data-tone={state.tone}>
      {state.name}
    </span>
  )
