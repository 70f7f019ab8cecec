import { type ComponentType, useState } from 'react'
import { PageBoundary } from '../../core/pages/PageBoundary'
import styles from './BottomTabs.module.css'

export interface BottomTab {
  label: string
  Icon: ComponentType
  SelectedIcon: ComponentType
  /** Shown on the icon, for example the number of unread messages. */
  Badge?: ComponentType<{ className: string }>
  Page: ComponentType
}

interface BottomTabsProps {
  tabs: readonly BottomTab[]
  index: number
  onChange: (index: number) => void
}

/** Pages with a tab bar at the bottom. Each page is mounted when it is first selected, and keeps its state. */
export function BottomTabs({ tabs, index, onChange }: BottomTabsProps) {
  const selectedTab = tabs[index]!
  const [openedLabels, setOpenedLabels] = useState(new Set<string>())
  if (!openedLabels.has(selectedTab.label)) setOpenedLabels(new Set([...openedLabels, selectedTab.label]))
  return (
    <div className={styles.whole}>
      <div className={styles.pages}>
        {tabs
          .filter(({ label }) => openedLabels.has(label))
          .map(({ label, Page }) => (
            <section
              key={label}
              className={styles.page}
              data-covered={label !== selectedTab.label || undefined}
              inert={label !== selectedTab.label}
            >
              <PageBoundary>
                <Page />
              </PageBoundary>
            </section>
          ))}
      </div>
      <nav className={styles.bar}>
        {tabs.map(({ label, Icon, SelectedIcon, Badge }, tabIndex) => (
          <button
            key={label}
            type="button"
            className={styles.tab}
            aria-current={tabIndex === index ? 'page' : undefined}
            onClick={() => onChange(tabIndex)}
          >
            <span className={styles.icon}>
              {tabIndex === index ? <SelectedIcon /> : <Icon />}
              {Badge && <Badge className={styles.badge!} />}
            </span>
            {label}
          </button>
        ))}
      </nav>
    </div>
  )
}
