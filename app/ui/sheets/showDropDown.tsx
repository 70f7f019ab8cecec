import type { CSSProperties } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay } from '../overlays/Overlay'
import styles from './showDropDown.module.css'

/** Lets the user choose one of a few options in a list under the title bar, or under another one; answers nothing when they leave. */
export function showDropDown<Option extends { name: string }>(
  label: string,
  options: readonly Option[],
  selected: string,
  bar?: Element,
): Promise<Option | undefined> {
  const shown = navigator.show<Option>(
    <div style={{ display: 'contents', '--drop-from': bar && lowerEdgeOf(bar) } as CSSProperties}>
      <Overlay
        className={styles.ground}
        card={{ className: styles.list }}
        closing="free"
        label={label}
        onLeave={() => shown.close()}
        content={() =>
          options.map((option) => (
            <button
              key={option.name}
              type="button"
              className={styles.row}
              aria-pressed={option.name === selected}
              onClick={() => shown.close(option)}
            >
              {option.name}
            </button>
          ))
        }
      />
    </div>,
  )
  return shown.closed
}

function lowerEdgeOf(bar: Element) {
  const screen = document.getElementById('root')!.getBoundingClientRect()
  return `${bar.getBoundingClientRect().bottom - screen.top}px`
}
