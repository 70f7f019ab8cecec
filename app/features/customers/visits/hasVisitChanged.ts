import { type BaseController, quietly } from '../../../core/BaseController'
import { type ExternalTaskNewRecords, OutBoundDetailEntity } from '../../../records/outboundVisits'

/** The status of a visit in progress. */
export const visitingStatus = 2

/**
 * Whether the back end shows that a visit has changed as requested: it is in progress with the requested manager, or it has
 * ended. The back end decides which status an ended visit gets, so every status except `visitingStatus` counts as ended.
 */
export async function hasVisitChanged(
  controller: BaseController<any>,
  { id, status }: ExternalTaskNewRecords,
  requestedStatus: number,
  manager?: OutBoundDetailEntity['outboundSuid'],
): Promise<boolean> {
  const { result } = await controller.getRequest(OutBoundDetailEntity, '/appapi/outboundApply/details', { params: { id }, ...quietly })
  if (!result || result.status === status) return false
  if (manager !== undefined && result.outboundSuid !== manager) return false
  return (Number(result.status) === visitingStatus) === (requestedStatus === visitingStatus)
}
