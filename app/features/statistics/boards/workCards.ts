import { decimalText, list } from '../../../records/mapping'
import { OperationsDetailEntity, OperationsTotalEntity } from '../../../records/operations'
import { CollectionEntity, LegalManageEntity, LegalServiceStatisticsEntity, ManageDataEntity } from '../../../records/statistics'
import type { Figure } from '../../../ui/cards/Figures'
import type { CardData } from '../cards/CardData'
import { noFilter, yearFilter } from '../cards/cardFilters'
import { type TimeChoice, timeFilter, timeParams } from '../cards/timeFilter'
import { barsOf } from './barsOf'

const createFiguresCard = (title: string, permission: string, path: string): CardData<TimeChoice, ManageDataEntity[]> => ({
  title,
  permission,
  filter: timeFilter,
  method: 'post',
  path,
  params: timeParams,
  response: list(ManageDataEntity),
  content: (figures) => ({ figures: figures?.map(({ label, value }) => ({ label: label ?? '', value: String(value ?? '') })) }),
})

const operationsFigures = (totals: OperationsTotalEntity | null): Figure[] => [
  { label: '用户数', value: String(totals?.countUserTotal ?? '') },
  { label: '会员数', value: String(totals?.countMemberTotal ?? '') },
  { label: '会员到期数', value: String(totals?.countExpiredTotal ?? '') },
  { label: '提单金额数', value: typeof totals?.countWaybillTotal === 'number' ? decimalText(totals.countWaybillTotal) : '' },
]

const operationsTotals: CardData<null, OperationsTotalEntity> = {
  title: '总数据',
  permission: 'app_totalDate',
  filter: noFilter,
  method: 'get',
  path: '/appapi/operate/statistics/totalDate',
  params: () => ({}),
  response: OperationsTotalEntity,
  content: (totals) => ({ figures: operationsFigures(totals) }),
  report: () => ({ route: '/operateTotalStatistics' }),
}

const operationsByMonth: CardData<{ year: string }, OperationsDetailEntity[]> = {
  title: '每月明细',
  permission: 'app_detail',
  filter: yearFilter,
  method: 'post',
  path: '/appapi/operate/statistics/detail',
  params: ({ year }) => ({ years: Number(year.slice(0, 4)) }),
  response: list(OperationsDetailEntity),
  content: (months) => ({
    parts: months?.map((month) => ({
      title: `${month.month ?? ''}月数据`,
      figures: operationsFigures(month),
      report: { route: '/operateDetailStatistics', args: month.month ?? undefined },
    })),
  }),
}

export const operationsCards = [
  createFiguresCard('管理数据', 'app_probably', '/appapi/operate/statistics/probably'),
  operationsTotals,
  operationsByMonth,
]

const mediators: CardData<TimeChoice, CollectionEntity> = {
  title: '人员回款统计',
  permission: 'app_personnel',
  filter: timeFilter,
  method: 'post',
  path: '/appapi/mediatorStatistics/personnel',
  params: timeParams,
  response: CollectionEntity,
  content: barsOf,
}

export const mediationCards = [
  createFiguresCard('管理数据', 'app_returnedMoney', '/appapi/mediatorStatistics/returnedMoney'),
  createFiguresCard('案件统计', 'app_lawCase', '/appapi/mediatorStatistics/lawCase'),
  mediators,
]

const createCountsContent =
  <Counts extends object>(labels: [label: string, key: keyof Counts][]) =>
  (counts: Counts | null) => ({
    figures: labels.map(([label, key]) => ({ label, value: String(counts?.[key] ?? 0) })),
  })

const legalStaff: CardData<null, LegalManageEntity> = {
  title: '管理数据',
  permission: 'app_managementData',
  filter: noFilter,
  method: 'get',
  path: '/appapi/legalStatistics/managementData',
  params: () => ({}),
  response: LegalManageEntity,
  content: createCountsContent([
    ['法务人数', 'legalTotal'],
    ['服务客户数', 'customersTotal'],
  ]),
}

const legalServices: CardData<TimeChoice, LegalServiceStatisticsEntity> = {
  title: '服务统计',
  permission: 'app_serverStatistics',
  filter: timeFilter,
  method: 'post',
  path: '/appapi/legalStatistics/serverStatistics',
  params: timeParams,
  response: LegalServiceStatisticsEntity,
  content: createCountsContent([
    ['电话跟进', 'phoneTotal'],
    ['普通咨询', 'consultTotal'],
    ['合同定制', 'customContractTotal'],
    ['合同审核', 'auditContractTotal'],
    ['律师函', 'lawyerletterTotal'],
    ['代写文书', 'forwriteWritTotal'],
    ['上门服务', 'visitTotal'],
    ['其他', 'elseTotal'],
  ]),
}

export const legalCards = [legalStaff, legalServices]
