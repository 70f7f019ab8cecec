import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { hasMovedOn } from '../hasMovedOn'

interface RejectCustomerArgs {
  data: ExternalTaskNewRecords
  /** A visit that waits is rejected; without this, one that is under way ends. */
  isReject?: boolean
}

const ended = 1

export class RejectCustomerController extends BaseController<RejectCustomerArgs> {
  private readonly draft = new Draft(this, `${this.args.isReject ? 'reject' : 'finish'}Visit ${this.args.data.id}`, { remark: '' })
  readonly form = this.draft.form

  /** Answers whether the visit has moved on. */
  send = () => {
    const { isReject, data } = this.args
    const path = `/appapi/outboundApply/${isReject ? 'updateStatus' : 'updateFinish'}`
    const params = { id: data.id, status: ended, remark: this.form.remark }
    return this.draft.send(path, params, undefined, { hasHappened: () => hasMovedOn(this, data, ended) })
  }
}
