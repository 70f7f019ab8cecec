import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import type { ExternalTaskNewRecords } from '../../../../records/outboundVisits'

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
  send = () =>
    this.draft.send(this.args.isReject ? '/appapi/outboundApply/updateStatus' : '/appapi/outboundApply/updateFinish', {
      id: this.args.data.id,
      status: ended,
      remark: this.form.remark,
    })
}
