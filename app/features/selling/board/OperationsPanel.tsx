import { observer } from 'mobx-react-lite'
import { pushNamed } from '../../../core/pages/navigator'
import { CardFrame } from '../../../ui/cards/CardFrame'
import { Figures } from '../../../ui/cards/Figures'
import type { AttractInvestmentController } from './AttractInvestmentController'
import { DynamicBgImage } from './DynamicBgImage'
import { FiguresCard } from './FiguresCard'
import { figuresOf } from './figuresOf'
import styles from './OperationsPanel.module.css'

export const OperationsPanel = observer(function OperationsPanel({ controller }: { controller: AttractInvestmentController }) {
  const { operationData } = controller
  const data = operationData.value
  return (
    <>
      <FiguresCard title="用户数据" figures={operationData}>
        <Figures
          figures={figuresOf(data, { userTotal: '用户数据', dayCountUser: '日增数', monthCountUser: '月新增', yearCountUser: '年新增' })}
        />
      </FiguresCard>
      <FiguresCard title="会员数据" figures={operationData}>
        <Figures
          figures={figuresOf(data, {
            memberTotal: '会员总数',
            dayCountMember: '日增数',
            monthCountMember: '月新增',
            yearCountMember: '年新增',
          })}
        />
      </FiguresCard>
      <CardFrame
        title="经销商分布"
        chips={
          <button type="button" className={styles.more} onClick={() => void pushNamed('/dealerMap')}>
            查看详情
          </button>
        }
      >
        <div className={styles.map}>
          <DynamicBgImage page="/echarts/agent" />
        </div>
      </CardFrame>
    </>
  )
})
