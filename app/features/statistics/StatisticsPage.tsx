import { observer } from 'mobx-react-lite'
import CompareIcon from '~icons/ph/chart-line-up-bold'
import FilterIcon from '~icons/ph/funnel'
import { hasPermission } from '../../core/account/hasPermission'
import { StorageManager } from '../../core/account/StorageManager'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { FloatingButton, FloatingButtons } from '../../ui/buttons/FloatingButtons'
import { TitleTextButton } from '../../ui/buttons/TitleTextButton'
import { NoDataWidget } from '../../ui/lists/NoDataWidget'
import { PullRefreshWidget } from '../../ui/lists/PullRefreshWidget'
import { showDropDown } from '../../ui/sheets/showDropDown'
import { TitleMenu } from '../../ui/sheets/TitleMenu'
import { TabPages } from '../../ui/tabs/TabPages'
import { boardTypes, saleTabs } from './boards/boards'
import type { BoardCard } from './cards/BoardCard'
import { CardView } from './cards/CardView'
import { openReport } from './openReport'
import { StatisticsController, tenantTypes } from './StatisticsController'
import styles from './StatisticsPage.module.css'

/** The statistics tab, with boards for sales, operations, mediation and legal work. */
export const StatisticsPage = observer(function StatisticsPage() {
  const controller = useController(StatisticsController)
  const { canChooseBoard, boardType, saleTab } = controller
  return (
    <BasePage title={<BoardTitle controller={controller} />} right={<TenantType controller={controller} />} showBack={false}>
      {canChooseBoard && boardType === 'sale' ? (
        <TabPages
          tabs={saleTabs.map(({ name }) => name)}
          indicatorWidth={56}
          index={saleTab}
          onChange={(tab) => (controller.saleTab = tab)}
          page={(tab) => <BoardView cards={controller.cardsOf(saleTabs[tab]!.board)} onRefresh={controller.refresh} />}
        />
      ) : (
        <BoardView key={boardType} cards={controller.cards} onRefresh={controller.refresh} />
      )}
      {hasPermission('data_link_relative') && (
        <FloatingButtons>
          <FloatingButton
            isMain
            label="数据对比"
            icon={<CompareIcon />}
            onTap={() => void openReport({ route: '/dataDiffReportStatistics' })}
          />
        </FloatingButtons>
      )}
    </BasePage>
  )
})

const BoardTitle = observer(function BoardTitle({ controller }: { controller: StatisticsController }) {
  const { title, canChooseBoard, boardChoices } = controller
  if (!canChooseBoard) return title
  const boards = boardChoices.map((type) => ({ type, name: boardTypes[type].name }))
  return <TitleMenu label="选择看板" options={boards} selected={title} onChoose={({ type }) => controller.chooseBoard(type)} />
})

const TenantType = observer(function TenantType({ controller }: { controller: StatisticsController }) {
  if (StorageManager.userLoginEntity?.isTenant !== false) return null
  const { name } = tenantTypes.find(({ type }) => type === controller.agentTenantType) ?? tenantTypes[0]!
  const choose = async () => {
    const chosen = await showDropDown('选择类型', tenantTypes, name)
    if (chosen) controller.chooseTenantType(chosen.type)
  }
  return <TitleTextButton text={name} icon={<FilterIcon />} onTap={choose} />
})

const BoardView = ({ cards, onRefresh }: { cards: BoardCard[]; onRefresh: () => Promise<boolean> }) => (
  <PullRefreshWidget onRefresh={onRefresh}>
    <div className={styles.board}>
      {cards.map((card) => (
        <CardView key={card.data.path + card.data.title} card={card} />
      ))}
      {cards.length === 0 && <NoDataWidget />}
    </div>
  </PullRefreshWidget>
)
