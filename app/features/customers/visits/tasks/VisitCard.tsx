import { decimalText } from '../../../../records/mapping'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { Tag } from '../../shared/Tag'
import { type ExternalTaskController, taskTypes } from './ExternalTaskController'
import { VisitButtons } from './VisitButtons'
import styles from './VisitCard.module.css'

interface VisitCardProps {
  visit: ExternalTaskNewRecords
  /** Where it stands; each tab shows something else of it. */
  tab: number
  controller: ExternalTaskController
}

export function VisitCard({ visit, tab, controller }: VisitCardProps) {
  const { outboundNickname, followPer, agentNickname, statusStr, bidPeice, remark } = visit
  const isVisiting = tab === 1
  const isFinished = tab === 2
  return (
    <article className={styles.card}>
      {isVisiting && (
        <div className={styles.visitors}>
          <span>外访经理：{outboundNickname}</span>
          {followPer && <span>随访人员：{followPer}</span>}
        </div>
      )}
      <header className={styles.head}>
        <span>
          发起人：<strong>{agentNickname}</strong>
        </span>
        <Tag>{(isFinished && statusStr) || taskTypes[tab]!.label}</Tag>
      </header>
      <dl className={styles.facts}>
        {isFinished && fact('外访经理', outboundNickname)}
        {isFinished && fact('随访人员', followPer)}
        {fact('客户名称', visit.clientName)}
        {fact('意向级别', visit.intentionLevelStr)}
        {fact('城市', visit.cityName)}
        {fact('外访时间', visit.startTime)}
        {fact('报价', bidPeice === null ? '' : decimalText(bidPeice))}
        {fact('诉求', visit.userIssue)}
      </dl>
      {isFinished && remark && <p className={styles.remark}>{remark}</p>}
      {!isFinished && <VisitButtons visit={visit} isVisiting={isVisiting} controller={controller} />}
    </article>
  )
}

const fact = (name: string, value: string | null) => (
  <div>
    <dt>{name}：</dt>
    <dd>{value}</dd>
  </div>
)
