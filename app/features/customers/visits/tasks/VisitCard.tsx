import { timeText } from '../../../../core/helpers/timeText'
import { decimalText } from '../../../../records/mapping'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import type { Tone } from '../../../../ui/states/defineStates'
import { StateTag } from '../../../../ui/states/StateTag'
import { type ExternalTaskController, visitTabs } from './ExternalTaskController'
import { VisitButtons } from './VisitButtons'
import styles from './VisitCard.module.css'

interface VisitCardProps {
  visit: ExternalTaskNewRecords
  /** Index of the tab. Each tab shows different facts. */
  tab: number
  controller: ExternalTaskController
}

const tabTones: Tone[] = ['warning', 'active', 'off']

export function VisitCard({ visit, tab, controller }: VisitCardProps) {
  const { followPer, statusStr, bidPeice, remark } = visit
  const isWaiting = tab === 0
  const isFinished = tab === 2
  return (
    <article className={styles.card}>
      <header className={styles.head}>
        <span>
          客户名称：<strong>{visit.clientName}</strong>
        </span>
        <StateTag state={{ name: (isFinished && statusStr) || visitTabs[tab]!.label, tone: tabTones[tab]! }} />
      </header>
      <dl className={styles.facts}>
        {buildFact('外访时间', timeText(visit.startTime))}
        {buildFact('城市', visit.cityName)}
        {buildFact('意向级别', visit.intentionLevelStr)}
        {buildFact('报价', bidPeice === null ? '' : decimalText(bidPeice))}
        {buildFact('诉求', visit.userIssue)}
        {buildFact('发起人', visit.agentNickname)}
        {!isWaiting && buildFact('外访经理', visit.outboundNickname)}
        {(isFinished || followPer) && !isWaiting && buildFact('随访人员', followPer)}
      </dl>
      {isFinished && remark && <p className={styles.remark}>{remark}</p>}
      {!isFinished && <VisitButtons visit={visit} isVisiting={!isWaiting} controller={controller} />}
    </article>
  )
}

const buildFact = (name: string, value: string | null) => (
  <div>
    <dt>{name}：</dt>
    <dd>{value}</dd>
  </div>
)
