import { BaseController } from '../../../core/BaseController'
import { showTextToast } from '../../../core/toast'
import { any } from '../../../records/mapping'
import type { ExternalTaskNewRecords } from '../../../records/outboundVisits'
import { Draft } from '../../customers/create/Draft'

interface RejectCustomerArgs {
  data: ExternalTaskNewRecords
  /** A visit that waits is rejected; without this, one that is under way ends. */
  isReject?: boolean
}

const ended = 1

export class RejectCustomerController extends BaseController<RejectCustomerArgs> {
  private readonly draft = new Draft(`${this.args.isReject ? 'reject' : 'finish'}Visit ${this.args.data.id}`, { remark: '' })
  readonly form = this.draft.form

  override onClose() {
    this.draft.close()
  }

  /** Answers whether the visit has moved on. */
  send = async (): Promise<boolean> => {
    const { data, isReject } = this.args
    const path = isReject ? '/appapi/outboundApply/updateStatus' : '/appapi/outboundApply/updateFinish'
    const params = { id: data.id, status: ended, remark: this.form.remark }
    const { succeeded, msg } = await this.postRequest(any, path, { params })
    if (!succeeded) return false
    showTextToast(msg || '操作成功')
    this.draft.drop()
    return true
  }
}
