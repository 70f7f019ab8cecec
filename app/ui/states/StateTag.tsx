import styles from './StateTag.module.css'
import type { State } from './states'

/** Where something stands: `<StateTag state={orderStates.of(order.status)} />`. A state that is not known has none. */
export const StateTag = ({ state }: { state: State<string> | undefined }) =>
  state && (
    <span className={styles.tag} data-tone={state.tone}>
      {state.name}
    </span>
  )
