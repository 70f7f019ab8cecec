import type { CSSProperties } from 'react'
import { navigator } from '../../core/pages/navigator'
import { Overlay } from '../overlays/Overlay'
import styles from './showDropDown.module.css'

/** Lets the user choose an option from a list below the title bar, or below `bar`. Resolves to undefined if the user leaves. */
export function showDropDown<Option extends { name: string }>(
  label: string,
  options: readonly Option[],
  selected: string,
  bar?: Element,
): Promise<Option | undefined> {
  const menu = navigator.show<Option>(
    <div style={{ display: 'contents', '--drop-from': bar && lowerEdgeOf(bar) } as CSSProperties}>
      <Overlay
        className={styles.ground}
        card={{ className: styles.list }}
        closing="free"
        label={label}
        onLeave={() => menu.close()}
        content={() =>
          options.map((option) => (
            <button
              key={option.name}
              type="button"
              className={styles.row}
              aria-pressed={option.name === selected}
              onClick={() => menu.close(option)}
            >
              {option.name}
            </button>
          ))
        }
      />
    </div>,
  )
  return menu.closed
}

function lowerEdgeOf(bar: Element) {
  const rootBounds = document.getElementById('root')!.getBoundingClientRect()
  return `${bar.getBoundingClientRect().bottom - rootBounds.top}px`
}
