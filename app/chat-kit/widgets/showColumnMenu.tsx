import type { ReactNode } from 'react'
import styles from './showColumnMenu.module.css'
import { showPopupWindow } from './showPopupWindow'

interface ColumnMenuItem {
  label: string
  icon?: ReactNode
  onClick: () => void
}

/** Opens a menu at the position of the mouse. */
export function showColumnMenu(items: ColumnMenuItem[], offset: { x: number; y: number }) {
  return showPopupWindow(
    (close) => (
      <div className={styles.menu} role="menu">
        {items.map(({ label, icon, onClick }) => (
          <button
            key={label}
            type="button"
            role="menuitem"
            onClick={() => {
              close()
              onClick()
            }}
          >
            {icon}
            {label}
          </button>
        ))}
      </div>
    ),
    { offset, isDarkBackground: false },
  )
}
