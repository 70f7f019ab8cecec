import { any, boolean, double, id, integer, list, money, record, text, type ValueOf } from './mapping'

export const WeekEntity = record('WeekEntity', { end: text, order: integer, start: text, title: text, currentWeek: boolean })
export type WeekEntity = ValueOf<typeof WeekEntity>

export const WarzoneDayDataEntity = record('WarzoneDayDataEntity', {
  /**
   * Each row has the keys userCount_01, yearCount_01 and saleAmount_01, and so on for every day of the month. An amount may be a
   * text ("12.0").
   */
  rows: list(any),
  total: integer,
})
export type WarzoneDayDataEntity = ValueOf<typeof WarzoneDayDataEntity>

export const departmentFigures = {
  warzoneId: id,
  warzoneName: text,
  warzoneStaffId: id,
  warzoneStaffName: text,
  agentId: id,
  agentName: text,
  principalName: text,
  targetId: id,
  yearCountTarget: integer,
  saleAmountTarget: money,
  startSaleStaffCount: integer,
  startRearStaffCount: integer,
  endSaleStaffCount: text,
  endRearStaffCount: text,
  remark: text,
  sumSaleAmount: text,
  sumYearCount: text,
  yearReachRate: text,
  saleReachRate: text,
  capacity: text,
}

export const WarzoneMonthDataRows = record('WarzoneMonthDataRows', departmentFigures)
export type WarzoneMonthDataRows = ValueOf<typeof WarzoneMonthDataRows>

export const WarzoneMonthDataEntity = record('WarzoneMonthDataEntity', { total: integer, rows: list(WarzoneMonthDataRows), schedule: text })
export type WarzoneMonthDataEntity = ValueOf<typeof WarzoneMonthDataEntity>

export const SaleDirectEntity = record('SaleDirectEntity', {
  sumUserCount: integer,
  sumBillAmount: text,
  sumSaleAmount: text,
  sumYearCount: integer,
})
export type SaleDirectEntity = ValueOf<typeof SaleDirectEntity>

export const SaleAllChannelEntity = record('SaleAllChannelEntity', {
  billAmount: double,
  householdsCount: integer,
  sellAmount: money,
  yearsCount: integer,
})
export type SaleAllChannelEntity = ValueOf<typeof SaleAllChannelEntity>
