/*
 * Answers the operations, mediation and legal boards. A typical handler turns the card's filter
 * into a period with `filteredPeriod`, passes it on with the tenant type, and shapes the result
 * into labelled values or a chart. Operations figures come from `operationsIn`, figures on cases
 * and legal services from `caseWork`. The handlers keep no state of their own.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { bodyOf, respond } from '../shared/responses'
import type { Business } from './Business'
import { barChart } from './barChart'
import type { CaseWork } from './CaseWork'
import { operationsIn } from './operations'
import { type Period, periodOf } from './periods'

/** The data of the cards on the operations, mediation and legal boards. */
export function workBoards(business: Business, caseWork: CaseWork) {
  return new Hono()
    .post('/appapi/operate/statistics/probably', async (context) => {
      // `filteredPeriod` compares `type` strictly with the numbers 1 and 4. Anything else counts
      // as a month, including types 2 and 3.
      const query = await bodyOf(context)
      const counts = operationsIn(business, filteredPeriod(query), query.agentTenantType)
      return respond(context, [
        { label: '新增用户', value: counts.countUserTotal, suffix: '人' },
        { label: '新增会员', value: counts.countMemberTotal, suffix: '人' },
        { label: '到期会员', value: counts.countExpiredTotal, suffix: '人' },
        { label: '提单金额', value: counts.countWaybillTotal, suffix: '元' },
      ])
    })
    .get('/appapi/operate/statistics/totalDate', (context) =>
      respond(context, operationsIn(business, { from: '', to: periodOf('day').to }, context.req.query('agentTenantType'))),
    )
    .post('/appapi/operate/statistics/detail', async (context) => {
      const { years, agentTenantType } = await bodyOf(context)
      // Counts back from December, so the latest month comes first. Starting at the first day of a
      // month keeps the subtraction clear of months with different lengths.
      const months = Array.from({ length: 12 }, (_, index) => dayjs(`${years}-12-01`).subtract(index, 'month'))
      // Leaves out months that have not begun. In the middle of May the current year yields five
      // rows, from May down to January, and a future year yields none.
      const startedMonths = months.filter((month) => !month.isAfter(dayjs()))
      return respond(
        context,
        startedMonths.map((month) => ({
          month: month.format('YYYY-MM'),
          ...operationsIn(business, periodOf('month', month), agentTenantType),
        })),
      )
    })
    .post('/appapi/mediatorStatistics/returnedMoney', async (context) => {
      const query = await bodyOf(context)
      const cases = caseWork.casesIn(filteredPeriod(query), query.agentTenantType)
      // Both sums run over the same cases, so the returned money is that of cases selected by the
      // period, whatever `casesIn` takes as a case's date.
      return respond(context, [
        { label: '委托金额', value: sumOf(cases.map(({ debt }) => debt)), suffix: '元' },
        { label: '回款金额', value: sumOf(cases.map(({ returned }) => returned)), suffix: '元' },
      ])
    })
    .post('/appapi/mediatorStatistics/lawCase', async (context) => {
      const query = await bodyOf(context)
      const cases = caseWork.casesIn(filteredPeriod(query), query.agentTenantType)
      // Counts the selected cases in one state. The first value below is the number of cases
      // regardless of state, so it is not a fourth state beside the other three.
      const count = (state: string) => cases.filter((debtCase) => debtCase.state === state).length
      return respond(context, [
        { label: '新增案件', value: cases.length, suffix: '件' },
        { label: '调解中', value: count('open'), suffix: '件' },
        { label: '已回款', value: count('settled'), suffix: '件' },
        { label: '已结束', value: count('ended'), suffix: '件' },
      ])
    })
    .post('/appapi/mediatorStatistics/personnel', async (context) => {
      const query = await bodyOf(context)
      // Money is added up by nickname, so mediators who share one would share a bar. A mediator
      // without a selected case gets no entry at all, rather than a zero.
      const returnedByMediator: Record<string, number> = {}
      for (const { mediator, returned: money } of caseWork.casesIn(filteredPeriod(query), query.agentTenantType))
        returnedByMediator[mediator.nickname] = (returnedByMediator[mediator.nickname] ?? 0) + money
      return respond(context, barChart(returnedByMediator))
    })
    .get('/appapi/legalStatistics/managementData', (context) =>
      respond(context, caseWork.legalTotals(context.req.query('agentTenantType'))),
    )
    .post('/appapi/legalStatistics/serverStatistics', async (context) => {
      // The period limits the services here, whereas `managementData` above passes only the tenant
      // type and gives totals without a period.
      const query = await bodyOf(context)
      return respond(context, caseWork.servicesIn(filteredPeriod(query), query.agentTenantType))
    })
}

/** A card's filter: 1 today, 2 this month, 3 a month, 4 a year. */
const filteredPeriod = ({ type, quertDate }: Record<string, any>): Period =>
  periodOf(type === 1 ? 'day' : type === 4 ? 'year' : 'month', quertDate)

/**
 * Starts from 0, so a period without cases gives 0 instead of an error.
 */
const sumOf = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)
