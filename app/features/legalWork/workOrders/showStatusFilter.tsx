import { navigator } from '../../../core/navigator'
import { Overlay } from '../../../ui/overlays/Overlay'
import styles from './showStatusFilter.module.css'
import { type Status, statuses } from './statuses'

/** Unfolds the statuses below the head of the page. Answers the one that was tapped, if any. */
export function showStatusFilter(current: Status) {
  const shown = navigator.show<(typeof statuses)[number]>(
    <Overlay
      className={styles.ground}
      card={{ className: styles.panel }}
      closing="free"
      label="工单状态"
      onLeave={() => shown.close()}
      content={() =>
        statuses.map((choice) => (
          <button key={choice.name} type="button" aria-pressed={choice.status === current} onClick={() => shown.close(choice)}>
            {choice.name}
          </button>
        ))
      }
    />,
  )
  return shown.closed
}
