import { observer } from 'mobx-react-lite'
import { mayUse } from '../core/account/mayUse'
import { AttractInvestmentPage } from '../features/selling/board/AttractInvestmentPage'
import { singleBoards } from '../features/statistics/boards/boards'
import { StatisticsPage } from '../features/statistics/StatisticsPage'

/** Investment promotion has a board of its own, for whoever sees none of the others. */
export const DataBoardPage = observer(function DataBoardPage() {
  const seesOthers = mayUse('data_board') && singleBoards.some(({ permission }) => mayUse(permission))
  return mayUse('merchants_board') && !seesOthers ? <AttractInvestmentPage /> : <StatisticsPage />
})
