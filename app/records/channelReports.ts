import { any, boolean, double, id, integer, list, money, type RecordKind, record, text, type ValueOf } from './mapping'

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

const reportOf = <T extends object>(rows: RecordKind<T>) => ({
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
  monthBillAmountTotal: money,
  monthSaleAmountTotal: money,
  monthTargetValueTotal: money,
  monthRealityValueTotal: money,
  weekUserCountTotal: integer,
  weekYearCountTotal: integer,
  weekBillAmountTotal: money,
  weekSaleAmountTotal: money,
  weekTargetValueTotal: money,
  weekRealityValueTotal: money,
  dayUserCountTotal: integer,
  dayYearCountTotal: integer,
  dayBillAmountTotal: money,
  daySaleAmountTotal: money,
  dayTargetValueTotal: money,
  dayRealityValueTotal: money,
  timePlan: text,
})

export const ChannelAgentRows = record('ChannelAgentRows', {
  ...periodFigures,
  agentId: id,
  agentName: text,
  status: text,
  location: text,
  tag: text,
  principalName: text,
  regionName: text,
  channelDirector: text,
  channelManager: text,
})
export type ChannelAgentRows = ValueOf<typeof ChannelAgentRows>

export const ChannelAgentEntity = record('ChannelAgentEntity', reportOf(ChannelAgentRows))
export type ChannelAgentEntity = ValueOf<typeof ChannelAgentEntity>

export const ChannelAgentDetailRows = record('ChannelAgentDetailRows', {
  agentId: id,
  agentName: text,
  status: text,
  location: text,
  tag: text,
  principalName: text,
  regionName: text,
  channelDirector: text,
  channelManager: text,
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
  channelDirector: text,
  dayBillAmount: money,
  dayReachRate: text,
  dayRealityValue: money,
  daySaleAmount: money,
  dayTargetValue: money,
  dayUserCount: integer,
  dayYearCount: integer,
  monthBillAmount: money,
  monthReachRate: text,
  monthRealityValue: money,
  monthSaleAmount: money,
  monthTargetValue: money,
  monthUserCount: integer,
  monthYearCount: integer,
  regionId: id,
  regionName: text,
  status: integer,
  statusText: text,
  targetType: text,
  weekBillAmount: money,
  weekReachRate: text,
  weekRealityValue: money,
  weekSaleAmount: money,
  weekTargetValue: money,
  weekUserCount: integer,
  weekYearCount: integer,
})
export type ChannelRegionRows = ValueOf<typeof ChannelRegionRows>

export const ChannelRegionEntity = record('ChannelRegionEntity', {
  code: integer,
  dayBillAmountTotal: double,
  dayRealityValueTotal: double,
  daySaleAmountTotal: double,
  dayTargetValueTotal: double,
  dayUserCountTotal: integer,
  dayYearCountTotal: integer,
  hideColumn: list(any),
  monthBillAmountTotal: double,
  monthRealityValueTotal: double,
  monthSaleAmountTotal: double,
  monthTargetValueTotal: double,
  monthUserCountTotal: integer,
  monthYearCountTotal: integer,
  msg: text,
  records: list(ChannelRegionRows),
  targetType: text,
  timePlan: text,
  todayVisible: boolean,
  total: integer,
  viewBillAmount: boolean,
  weekBillAmountTotal: double,
  weekRealityValueTotal: double,
  weekSaleAmountTotal: double,
  weekTargetValueTotal: double,
  weekUserCountTotal: integer,
  weekVisible: boolean,
  weekYearCountTotal: integer,
})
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

export const ChannelManageEntity = record('ChannelManageEntity', reportOf(ChannelManageRows))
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
