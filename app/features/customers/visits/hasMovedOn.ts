import { type BaseController, quietly } from '../../../core/BaseController'
import { type ExternalTaskNewRecords, OutBoundDetailEntity } from '../../../records/outboundVisits'

/** Whether a visit has left the state that it was listed in, as far as the back end says. */
export async function hasMovedOn(controller: BaseController<any>, { id, status }: ExternalTaskNewRecords): Promise<boolean> {
  const { result } = await controller.getRequest(OutBoundDetailEntity, '/appapi/outboundApply/details', { params: { id }, ...quietly })
  return result !== null && result.status !== status
}
