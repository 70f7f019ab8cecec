import { integer, record, text, type ValueOf } from './mapping'

const months = {
  1: integer,
  2: integer,
  3: integer,
  4: integer,
  5: integer,
  6: integer,
  7: integer,
  8: integer,
  9: integer,
  10: integer,
  11: integer,
  12: integer,
}

export const ChartDataEntity = record('ChartDataEntity', months)
export type ChartDataEntity = ValueOf<typeof ChartDataEntity>

export const WordOrderDataFinishData = record('WordOrderDataFinishData', months)
export type WordOrderDataFinishData = ValueOf<typeof WordOrderDataFinishData>

export const WordOrderDataNewData = record('WordOrderDataNewData', months)
export type WordOrderDataNewData = ValueOf<typeof WordOrderDataNewData>

export const WordOrderDataEntity = record('WordOrderDataEntity', { finishData: WordOrderDataFinishData, newData: WordOrderDataNewData })
export type WordOrderDataEntity = ValueOf<typeof WordOrderDataEntity>

export const ConversationDataEntity = record('ConversationDataEntity', { userCount: text, legalCount: text, allCount: text })
export type ConversationDataEntity = ValueOf<typeof ConversationDataEntity>

export const LegalDataEntity = record('LegalDataEntity', {
  auditCount: text,
  writCount: text,
  /** Number of contracts drafted to order. */
  madeCount: text,
  lawyerLetterCount: text,
})
export type LegalDataEntity = ValueOf<typeof LegalDataEntity>

export const MediateDataEntity = record('MediateDataEntity', {
  /** Number of work orders. */
  logCount: text,
  /** Number of cases taken on. */
  bondDebtorCount: text,
  /** Total debt of all cases taken on. */
  debtTotal: text,
  /** Number of follow-ups in group chats. */
  followTotal: text,
})
export type MediateDataEntity = ValueOf<typeof MediateDataEntity>

export const OperationDataMapData = record('OperationDataMapData', {})
export type OperationDataMapData = ValueOf<typeof OperationDataMapData>

export const OperationDataEntity = record('OperationDataEntity', {
  yearCountMember: text,
  mapData: OperationDataMapData,
  monthCountMember: text,
  monthCountUser: text,
  userTotal: text,
  yearCountUser: text,
  dayCountUser: text,
  dayCountMember: text,
  memberTotal: text,
})
export type OperationDataEntity = ValueOf<typeof OperationDataEntity>
