import { observer } from 'mobx-react-lite'
import type { ChartDataEntity } from '../../../records/investmentBoard'
import { Figures } from '../../../ui/cards/Figures'
import type { AttractInvestmentController, BoardFigures } from './AttractInvestmentController'
import { FiguresCard } from './FiguresCard'
import { figuresOf } from './figuresOf'
import { TurnoverLineChart } from './TurnoverLineChart'

export const MediationPanel = observer(function MediationPanel({ controller }: { controller: AttractInvestmentController }) {
  const labels = { debtTotal: '委案金额', bondDebtorCount: '接手案件数', followTotal: '群聊跟进数', logCount: '工单数' }
  return (
    <>
      <FiguresCard title="调解数据" figures={controller.mediateData}>
        <Figures figures={figuresOf(controller.mediateData.value, labels)} />
      </FiguresCard>
      <Cases title="跟进案件" figures={controller.followCase} />
      <Cases title="完结案件" figures={controller.finishCase} />
    </>
  )
})

const Cases = observer(function Cases({ title, figures }: { title: string; figures: BoardFigures<ChartDataEntity> }) {
  const { isLoaded, value } = figures
  return (
    <FiguresCard title={title} figures={figures}>
      {isLoaded && <TurnoverLineChart lines={[{ name: title, months: value }]} />}
    </FiguresCard>
  )
})
