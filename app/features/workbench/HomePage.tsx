import { observer } from 'mobx-react-lite'
import BellIcon from '~icons/ph/bell'
import { useController } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import { isFirstPageDrawn } from '../../core/running/isFirstPageDrawn'
import { BlueTopPage } from '../../ui/BlueTopPage'
import { AcceptOrdersBanner } from '../../ui/banners/AcceptOrdersBanner'
import { TitleButton } from '../../ui/buttons/TitleButton'
import { CustomerEntries } from './CustomerEntries'
import { DigitalHumanBanner } from './DigitalHumanBanner'
import { FigureTiles } from './FigureTiles'
import { HomeController } from './HomeController'
import styles from './HomePage.module.css'
import { HotGoods } from './HotGoods'
import { LatestCourses } from './LatestCourses'
import { ScopedSection } from './ScopedSection'
import { ServiceTiles } from './ServiceTiles'
import { amountsOf } from './turnover/amounts'
import { TurnoverChart } from './turnover/TurnoverChart'

/** The workbench: the first page that a salesperson sees. */
export const HomePage = observer(function HomePage() {
  const { clientData, turnover, courses, hotGoods, onRefresh, reloadFigures } = useController(HomeController)
  const noticesButton = <TitleButton label="公告" icon={<BellIcon />} onTap={() => void pushNamed('/announcement')} />
  return (
    <BlueTopPage title="Quillory-协作端" right={noticesButton} onRefresh={onRefresh} className={styles.sections}>
      <CustomerEntries onReturn={reloadFigures} />
      <ServiceTiles />
      <DigitalHumanBanner />
      <LatestCourses courses={courses} />
      <HotGoods goods={hotGoods} />
      <ScopedSection title="数据统计" figures={clientData}>
        <FigureTiles figures={clientData} />
      </ScopedSection>
      {isFirstPageDrawn.get() && (
        <>
          <ScopedSection title="成交金额" figures={turnover}>
            <TurnoverChart amounts={amountsOf(turnover.value) ?? []} />
          </ScopedSection>
          <AcceptOrdersBanner />
        </>
      )}
    </BlueTopPage>
  )
})
