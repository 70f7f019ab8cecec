import CheckIcon from '~icons/ph/check-bold'
import { navigator } from '../../core/navigator'
import { Overlay } from '../../ui/overlays/Overlay'
import styles from './showDropDown.module.css'

/** Lets the user choose one of the names in a list under the title bar; answers its place, and nothing when they leave. */
export function showDropDown(label: string, names: string[], selected: string): Promise<number | undefined> {
  const shown = navigator.show<number>(
    <Overlay
      className={styles.ground}
      card={{ className: styles.list }}
      closing="free"
      label={label}
      onLeave={() => shown.close()}
      content={() =>
        names.map((name, index) => (
          <button key={name} type="button" className={styles.row} aria-pressed={name === selected} onClick={() => shown.close(index)}>
            {name}
            {name === selected && <CheckIcon />}
          </button>
        ))
      }
    />,
  )
  return shown.closed
}
