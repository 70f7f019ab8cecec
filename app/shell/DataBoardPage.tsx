import { observer } from 'mobx-react-lite'
import { hasPermission } from '../core/account/hasPermission'
import { AttractInvestmentPage } from '../features/selling/board/AttractInvestmentPage'
import { singleBoards } from '../features/statistics/boards/boards'
import { StatisticsPage } from '../features/statistics/StatisticsPage'

/** The tab "数据看板". Users who may see only the board of the investment promotion get that board, all others the statistics. */
export const DataBoardPage = observer(function DataBoardPage() {
  const canSeeOtherBoards = hasPermission('data_board') && singleBoards.some(({ permission }) => hasPermission(permission))
  return hasPermission('merchants_board') && !canSeeOtherBoards ? <AttractInvestmentPage /> : <StatisticsPage />
})
