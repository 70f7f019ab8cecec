import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useController } from '../core/pages/NavigatorView'
import { PageBoundary } from '../core/pages/PageBoundary'
import { BottomBar } from './BottomBar'
import styles from './IndexPage.module.css'
import { ShellController } from './ShellController'
import type { Tab } from './tabs'

/** The main shell: one page for each bottom tab, which stays as it was left. */
export const IndexPage = observer(function IndexPage() {
  const controller = useController(ShellController)
  const { tabs, selectedTab } = controller
  const [opened, setOpened] = useState(new Set<Tab['id']>())
  if (!opened.has(selectedTab.id)) setOpened(new Set([...opened, selectedTab.id]))
  return (
    <div className={styles.shell}>
      <div className={styles.pages}>
        {tabs
          .filter((tab) => opened.has(tab.id))
          .map(({ id, Page }) => (
            <section key={id} className={styles.page} data-covered={id !== selectedTab.id || undefined} inert={id !== selectedTab.id}>
              <PageBoundary>
                <Page />
              </PageBoundary>
            </section>
          ))}
      </div>
      <BottomBar tabs={tabs} selected={selectedTab} onSelect={controller.selectTab} />
    </div>
  )
})
