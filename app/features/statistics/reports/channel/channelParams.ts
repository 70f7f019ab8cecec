import { chosenTenantType } from '../../chosenTenantType'
import type { ReportQuery } from '../frame/ReportController'
import type { PickerStatus } from './StatusRow'

export const pageSize = 40

/** Request parameters that all reports on the channel's dealers and staff share. */
export const channelParams = ({ filter, pageNum, order, desc }: ReportQuery<{ status: PickerStatus | null }>) => ({
  pageNum,
  pageSize: String(pageSize),
  order,
  desc,
  status: filter.status?.status ?? null,
  agentTenantType: chosenTenantType(),
})
