import { observer } from 'mobx-react-lite'
import BellIcon from '~icons/ph/bell'
import { useController } from '../../core/NavigatorView'
import { pushNamed } from '../../core/navigator'
import { PullRefreshWidget } from '../../ui/lists/PullRefreshWidget'
import { AcceptOrders, DigitalHuman } from './Banners'
import { CustomerEntries } from './CustomerEntries'
import { FigureTiles } from './FigureTiles'
import { HomeController } from './HomeController'
import styles from './HomePage.module.css'
import { HotGoods } from './HotGoods'
import { LatestCourses } from './LatestCourses'
import { ScopedSection } from './ScopedSection'
import { ServiceTiles } from './ServiceTiles'
import { TurnoverChart } from './turnover/TurnoverChart'

/** The workbench, the first thing that a salesperson sees. */
export const HomePage = observer(function HomePage() {
  const { clientData, turnover, courseList, hotGoodsList, onRefresh } = useController(HomeController)
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <h1>Quillory-协作端</h1>
        <button type="button" className={styles.notices} aria-label="公告" onClick={() => void pushNamed('/announcement')}>
          <BellIcon />
        </button>
      </header>
      <PullRefreshWidget onRefresh={onRefresh}>
        <div className={styles.body}>
          <CustomerEntries />
          <ServiceTiles />
          <DigitalHuman />
          <LatestCourses courses={courseList} />
          <HotGoods goods={hotGoodsList} />
          <ScopedSection title="数据统计" figures={clientData}>
            <FigureTiles figures={clientData.figures} />
          </ScopedSection>
          <ScopedSection title="成交金额" figures={turnover}>
            <TurnoverChart amounts={turnover.figures ?? []} />
          </ScopedSection>
          <AcceptOrders />
        </div>
      </PullRefreshWidget>
    </div>
  )
})
