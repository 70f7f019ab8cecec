import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { hasVisitChanged } from '../hasVisitChanged'

interface RejectCustomerArgs {
  data: ExternalTaskNewRecords
  /** True to reject a visit that is not assigned yet. Otherwise a visit in progress is ended. */
  isReject?: boolean
}

const endedStatus = 1

export class RejectCustomerController extends BaseController<RejectCustomerArgs> {
  private readonly draft = new Draft(this, `${this.args.isReject ? 'reject' : 'finish'}Visit ${this.args.data.id}`, { remark: '' })
  readonly form = this.draft.form

  /** Resolves to whether the visit was rejected or ended. */
  send = () => {
    const { isReject, data } = this.args
    const path = `/appapi/outboundApply/${isReject ? 'updateStatus' : 'updateFinish'}`
    const params = { id: data.id, status: endedStatus, remark: this.form.remark }
    return this.draft.send(path, params, undefined, { hasHappened: () => hasVisitChanged(this, data, endedStatus) })
  }
}
