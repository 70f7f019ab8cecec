import { type BaseController, quietly } from '../../../core/BaseController'
import { type ExternalTaskNewRecords, OutBoundDetailEntity } from '../../../records/outboundVisits'

/** The state of a visit that is under way. */
export const visiting = 2

/**
 * Whether a visit has left the state that it was listed in for the one that was asked for, as far as the back end says: it is
 * under way, by the manager who was asked for, or it has ended. Which state an ending carries is the back end's.
 */
export async function hasMovedOn(
  controller: BaseController<any>,
  { id, status }: ExternalTaskNewRecords,
  asked: number,
  manager?: OutBoundDetailEntity['outboundSuid'],
): Promise<boolean> {
  const { result } = await controller.getRequest(OutBoundDetailEntity, '/appapi/outboundApply/details', { params: { id }, ...quietly })
  if (!result || result.status === status) return false
  if (manager !== undefined && result.outboundSuid !== manager) return false
  return (Number(result.status) === visiting) === (asked === visiting)
}
