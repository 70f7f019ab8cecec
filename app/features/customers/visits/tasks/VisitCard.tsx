import { timeText } from '../../../../core/helpers/timeText'
import { decimalText } from '../../../../records/mapping'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import type { Tone } from '../../../../ui/states/defineStates'
import { StateTag } from '../../../../ui/states/StateTag'
import { type ExternalTaskController, taskTypes } from './ExternalTaskController'
import { VisitButtons } from './VisitButtons'
import styles from './VisitCard.module.css'

interface VisitCardProps {
  visit: ExternalTaskNewRecords
  /** Index of the tab. Each tab shows different facts. */
  tab: number
  controller: ExternalTaskController
}

const tones: Tone[] = ['warning', 'active', 'off']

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
        <StateTag state={{ name: (isFinished && statusStr) || taskTypes[tab]!.label, tone: tones[tab]! }} />
      </header>
      <dl className={styles.facts}>
        {fact('外访时间', timeText(visit.startTime))}
        {fact('城市', visit.cityName)}
        {fact('意向级别', visit.intentionLevelStr)}
        {fact('报价', bidPeice === null ? '' : decimalText(bidPeice))}
        {fact('诉求', visit.userIssue)}
        {fact('发起人', visit.agentNickname)}
        {!isWaiting && fact('外访经理', visit.outboundNickname)}
        {(isFinished || followPer) && !isWaiting && fact('随访人员', followPer)}
      </dl>
      {isFinished && remark && <p className={styles.remark}>{remark}</p>}
      {!isFinished && <VisitButtons visit={visit} isVisiting={!isWaiting} controller={controller} />}
    </article>
  )
}

const fact = (name: string, value: string | null) => (
  <div>
    <dt>{name}：</dt>
    <dd>{value}</dd>
  </div>
)
