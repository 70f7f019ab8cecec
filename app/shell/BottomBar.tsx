import { observer } from 'mobx-react-lite'
import { StorageManager } from '../core/account/StorageManager'
import { UnreadBadge } from '../ui/Badge'
import styles from './BottomBar.module.css'
import type { Tab } from './tabs'

interface BottomBarProps {
  tabs: Tab[]
  selected: Tab
  onSelect: (tab: Tab) => void
}

export const BottomBar = observer(function BottomBar({ tabs, selected, onSelect }: BottomBarProps) {
  return (
    <nav className={styles.bar}>
      {tabs.map((tab) => {
        const isSelected = tab === selected
        const Icon = isSelected ? tab.SelectedIcon : tab.Icon
        return (
          <button
            key={tab.id}
            type="button"
            className={styles.tab}
            aria-current={isSelected ? 'page' : undefined}
            onClick={() => onSelect(tab)}
          >
            <span className={styles.icon}>
              <Icon />
              {tab.showsUnread && <UnreadBadge count={StorageManager.imUnReadCount} className={styles.badge} />}
            </span>
            {tab.label}
          </button>
        )
      })}
    </nav>
  )
})
