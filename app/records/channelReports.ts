import { any, boolean, double, id, integer, list, money, type RecordSchema, record, type Schema, text, type ValueOf } from './mapping'

const periodFigures = {
  targetType: text,
  monthUserCount: integer,
  monthYearCount: integer,
  monthBillAmount: money,
  monthSaleAmount: money,
  monthTargetValue: money,
  monthRealityValue: money,
  monthReachRate: text,
  weekUserCount: integer,
  weekYearCount: integer,
  weekBillAmount: money,
  weekSaleAmount: money,
  weekTargetValue: money,
  weekRealityValue: money,
  weekReachRate: text,
  dayUserCount: integer,
  dayYearCount: integer,
  dayBillAmount: money,
  daySaleAmount: money,
  dayTargetValue: money,
  dayRealityValue: money,
  dayReachRate: text,
}

const reportOf = <Row extends object>(rows: RecordSchema<Row>, amount: Schema<number>) => ({
  total: integer,
  records: list(rows),
  code: integer,
  msg: text,
  targetType: integer,
  weekVisible: boolean,
  todayVisible: boolean,
  hideColumn: list(any),
  viewBillAmount: boolean,
  monthUserCountTotal: integer,
  monthYearCountTotal: integer,
  monthBillAmountTotal: amount,
  monthSaleAmountTotal: amount,
  monthTargetValueTotal: amount,
  monthRealityValueTotal: amount,
  weekUserCountTotal: integer,
  weekYearCountTotal: integer,
  weekBillAmountTotal: amount,
  weekSaleAmountTotal: amount,
  weekTargetValueTotal: amount,
  weekRealityValueTotal: amount,
  dayUserCountTotal: integer,
  dayYearCountTotal: integer,
  dayBillAmountTotal: amount,
  daySaleAmountTotal: amount,
  dayTargetValueTotal: amount,
  dayRealityValueTotal: amount,
  timePlan: text,
})

const dealer = {
  agentId: id,
  agentName: text,
  status: text,
  location: text,
  tag: text,
  principalName: text,
  regionName: text,
  channelDirector: text,
  channelManager: text,
}

export const ChannelAgentRows = record('ChannelAgentRows', { ...periodFigures, ...dealer })
export type ChannelAgentRows = ValueOf<typeof ChannelAgentRows>

export const ChannelAgentEntity = record('ChannelAgentEntity', reportOf(ChannelAgentRows, money))
export type ChannelAgentEntity = ValueOf<typeof ChannelAgentEntity>

export const ChannelAgentDetailRows = record('ChannelAgentDetailRows', {
  ...dealer,
  userCount: integer,
  yearCount: integer,
  billAmount: money,
  saleAmount: money,
})
export type ChannelAgentDetailRows = ValueOf<typeof ChannelAgentDetailRows>

export const ChannelAgentDetailEntity = record('ChannelAgentDetailEntity', {
  total: integer,
  records: list(ChannelAgentDetailRows),
  code: integer,
  msg: text,
  viewBillAmount: boolean,
})
export type ChannelAgentDetailEntity = ValueOf<typeof ChannelAgentDetailEntity>

export const ChannelRegionRows = record('ChannelRegionRows', {
  ...periodFigures,
  channelDirector: text,
  regionId: id,
  regionName: text,
  status: integer,
  statusText: text,
})
export type ChannelRegionRows = ValueOf<typeof ChannelRegionRows>

export const ChannelRegionEntity = record('ChannelRegionEntity', { ...reportOf(ChannelRegionRows, double), targetType: text })
export type ChannelRegionEntity = ValueOf<typeof ChannelRegionEntity>

export const ChannelManageRows = record('ChannelManageRows', {
  ...periodFigures,
  userId: id,
  avatar: id,
  phoneNumber: id,
  nickName: text,
  staffLevel: text,
  status: integer,
  leader: id,
  agentCount: integer,
  monthRank: integer,
})
export type ChannelManageRows = ValueOf<typeof ChannelManageRows>

export const ChannelManageEntity = record('ChannelManageEntity', reportOf(ChannelManageRows, money))
export type ChannelManageEntity = ValueOf<typeof ChannelManageEntity>

export const ChannelManageStaffManager = record('ChannelManageStaffManager', { key: id, value: text })
export type ChannelManageStaffManager = ValueOf<typeof ChannelManageStaffManager>

export const ChannelManageStaffEntity = record('ChannelManageStaffEntity', {
  agentType: list(any),
  area: list(any),
  manager: list(ChannelManageStaffManager),
  region: list(any),
  status: list(any),
})
export type ChannelManageStaffEntity = ValueOf<typeof ChannelManageStaffEntity>

export const ChannelDirectCompareList = record('ChannelDirectCompareList', {
  difference: integer,
  firstNum: integer,
  ratio: text,
  secondNum: integer,
  type: text,
})
export type ChannelDirectCompareList = ValueOf<typeof ChannelDirectCompareList>

export const ChannelDirectCompareEntity = record('ChannelDirectCompareEntity', { list: list(ChannelDirectCompareList), title: text })
export type ChannelDirectCompareEntity = ValueOf<typeof ChannelDirectCompareEntity>
