import { boolean, integer, list, money, record, text, type ValueOf } from './mapping'

export const CollectionYAxis = record('CollectionYAxis', { inverse: boolean, data: list(text) })
export type CollectionYAxis = ValueOf<typeof CollectionYAxis>

export const CollectionXAxis = record('CollectionXAxis', {})
export type CollectionXAxis = ValueOf<typeof CollectionXAxis>

export const CollectionSeriesLabel = record('CollectionSeriesLabel', { show: boolean })
export type CollectionSeriesLabel = ValueOf<typeof CollectionSeriesLabel>

export const CollectionSeries = record('CollectionSeries', { data: list(money), name: text, label: CollectionSeriesLabel, type: text })
export type CollectionSeries = ValueOf<typeof CollectionSeries>

export const CollectionTooltipAxisPointer = record('CollectionTooltipAxisPointer', { type: text })
export type CollectionTooltipAxisPointer = ValueOf<typeof CollectionTooltipAxisPointer>

export const CollectionTooltip = record('CollectionTooltip', { axisPointer: CollectionTooltipAxisPointer, trigger: text })
export type CollectionTooltip = ValueOf<typeof CollectionTooltip>

export const CollectionEntity = record('CollectionEntity', {
  yAxis: list(CollectionYAxis),
  xAxis: CollectionXAxis,
  series: list(CollectionSeries),
  tooltip: CollectionTooltip,
})
export type CollectionEntity = ValueOf<typeof CollectionEntity>

export const ManageDataEntity = record('ManageDataEntity', { decimals: integer, item: text, label: text, suffix: text, value: money })
export type ManageDataEntity = ValueOf<typeof ManageDataEntity>

export const LegalServiceStatisticsEntity = record('LegalServiceStatisticsEntity', {
  auditContractTotal: integer,
  consultTotal: integer,
  customContractTotal: integer,
  elseTotal: integer,
  forwriteWritTotal: integer, // documents written for the customer
  lawyerletterTotal: integer,
  phoneTotal: integer,
  visitTotal: integer,
})
export type LegalServiceStatisticsEntity = ValueOf<typeof LegalServiceStatisticsEntity>

export const LegalManageEntity = record('LegalManageEntity', { customersTotal: integer, legalTotal: integer })
export type LegalManageEntity = ValueOf<typeof LegalManageEntity>
