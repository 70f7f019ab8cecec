import { observer } from 'mobx-react-lite'
import type { ChartDataEntity } from '../../../records/investmentBoard'
import { CardFrame } from '../../../ui/cards/CardFrame'
import { Figures } from '../../../ui/cards/Figures'
import type { AttractInvestmentController } from './AttractInvestmentController'
import type { BoardFigures } from './BoardFigures'
import { figuresOf } from './figuresOf'
import { PeriodChips } from './PeriodChips'
import { TurnoverLineChart } from './TurnoverLineChart'

export const MediationPanel = observer(function MediationPanel({ controller }: { controller: AttractInvestmentController }) {
  const labels = { debtTotal: '委案金额', bondDebtorCount: '接手案件数', followTotal: '群聊跟进数', logCount: '工单数' }
  return (
    <>
      <CardFrame title="调解数据">
        <Figures figures={figuresOf(controller.mediateData.data, labels)} />
      </CardFrame>
      <Cases title="跟进案件" figures={controller.followCase} />
      <Cases title="完结案件" figures={controller.finishCase} />
    </>
  )
})

const Cases = observer(function Cases({ title, figures }: { title: string; figures: BoardFigures<ChartDataEntity> }) {
  const { data, isOutdated } = figures
  return (
    <CardFrame title={title} chips={<PeriodChips figures={figures} />} isOutdated={isOutdated}>
      {data && <TurnoverLineChart lines={[{ name: title, months: data }]} />}
    </CardFrame>
  )
})
