import { navigator } from '../../../core/navigator'
import { Overlay } from '../../../ui/overlays/Overlay'
import type { DealListController } from './DealListController'
import { FilterDrawer } from './FilterDrawer'
import styles from './showFilterDrawer.module.css'

/** Slides the filter in over the list. What is typed and chosen stays, also when the user leaves without "搜索". */
export function showFilterDrawer(controller: DealListController) {
  const shown = navigator.show(
    <Overlay
      className={styles.ground}
      slides
      card={{ className: styles.drawer }}
      closing="free"
      label="筛选"
      onLeave={() => shown.close()}
      content={() => <FilterDrawer controller={controller} onLeave={() => shown.close()} />}
    />,
  )
}
