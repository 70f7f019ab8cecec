import { observer } from 'mobx-react-lite'
import { useController } from '../../../core/pages/NavigatorView'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { TitleMenu } from '../../../ui/sheets/TitleMenu'
import { DisplayPage } from '../shared/DisplayPage'
import { AttractInvestmentController, investmentBoards } from './AttractInvestmentController'
import styles from './AttractInvestmentPage.module.css'
import { LegalPanel } from './LegalPanel'
import { MediationPanel } from './MediationPanel'
import { OperationsPanel } from './OperationsPanel'

const panels = { operations: OperationsPanel, mediation: MediationPanel, legal: LegalPanel }

/** The board for employees who win new dealers and partners. */
export const AttractInvestmentPage = observer(function AttractInvestmentPage() {
  const controller = useController(AttractInvestmentController)
  const { board, choose, getData } = controller
  const Panel = panels[board.type]
  return (
    <DisplayPage title={<TitleMenu label="选择看板" options={investmentBoards} selected={board.name} onChoose={choose} />}>
      <PullRefreshWidget key={board.type} onRefresh={getData}>
        <div className={styles.board}>
          <Panel controller={controller} />
        </div>
      </PullRefreshWidget>
    </DisplayPage>
  )
})
