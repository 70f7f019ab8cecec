import { type ComponentType, useState } from 'react'
import { PageBoundary } from '../../core/pages/PageBoundary'
import styles from './BottomTabs.module.css'

interface BottomTab {
  label: string
  Icon: ComponentType
  SelectedIcon: ComponentType
  Page: ComponentType
}

interface BottomTabsProps {
  tabs: readonly BottomTab[]
  index: number
  onChange: (index: number) => void
}

/** An area of the app with pages of its own side by side. Each is made when it is first chosen, and stays as it was left. */
export function BottomTabs({ tabs, index, onChange }: BottomTabsProps) {
  const [opened, setOpened] = useState(new Set([index]))
  if (!opened.has(index)) setOpened(new Set([...opened, index]))
  return (
    <div className={styles.whole}>
      <div className={styles.pages}>
        {tabs.map(
          ({ label, Page }, place) =>
            opened.has(place) && (
              <section key={label} className={styles.page} data-covered={place !== index || undefined} inert={place !== index}>
                <PageBoundary>
                  <Page />
                </PageBoundary>
              </section>
            ),
        )}
      </div>
      <nav className={styles.bar}>
        {tabs.map(({ label, Icon, SelectedIcon }, place) => (
          <button
            key={label}
            type="button"
            className={styles.tab}
            aria-current={place === index ? 'page' : undefined}
            onClick={() => onChange(place)}
          >
            {place === index ? <SelectedIcon /> : <Icon />}
            {label}
          </button>
        ))}
      </nav>
    </div>
  )
}
