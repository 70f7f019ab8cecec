import { observer } from 'mobx-react-lite'
import { Figures } from '../../../ui/cards/Figures'
import type { AttractInvestmentController } from './AttractInvestmentController'
import { FiguresCard } from './FiguresCard'
import { figuresOf } from './figuresOf'
import styles from './LegalPanel.module.css'
import { PieChartConversation } from './PieChartConversation'
import { TurnoverLineChart } from './TurnoverLineChart'

export const LegalPanel = observer(function LegalPanel({ controller }: { controller: AttractInvestmentController }) {
  const { legalData, wordOrderData, conversationData } = controller
  if (wordOrderData.isPending) return null
  const { finishData = null, newData = null } = wordOrderData.value ?? {}
  const { allCount, userCount, legalCount } = conversationData.value ?? {}
  const labels = { madeCount: '合同定制', auditCount: '合同审核', lawyerLetterCount: '律师函', writCount: '代写文书' }
  const lines = [
    { name: '完结工单', months: finishData },
    { name: '待办工单', months: newData },
  ]
  return (
    <>
      <FiguresCard title="法务数据" figures={legalData}>
        <Figures figures={figuresOf(legalData.value, labels)} />
      </FiguresCard>
      <FiguresCard title="工单数据" figures={wordOrderData}>
        {wordOrderData.isLoaded && <TurnoverLineChart lines={lines} />}
      </FiguresCard>
      {!conversationData.isPending && (
        <FiguresCard title="会话数据" figures={conversationData}>
          <div className={styles.conversations}>
            <dl>
              <div>
                <dt>总会话数</dt>
                <dd className={styles.total}>{allCount ?? 0}</dd>
              </div>
              <div data-section="user">
                <dt>客户会话数</dt>
                <dd>{userCount ?? 0}</dd>
              </div>
              <div data-section="legal">
                <dt>法务会话数</dt>
                <dd>{legalCount ?? 0}</dd>
              </div>
              <div data-section="other">
                <dt>其他</dt>
                <dd />
              </div>
            </dl>
            <PieChartConversation conversationData={conversationData.value} />
          </div>
        </FiguresCard>
      )}
    </>
  )
})
