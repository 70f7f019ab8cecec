import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { refuse } from '../../../../core/pages/toast'
import { timeText } from '../../../../core/timeText'
import { decimalText, list } from '../../../../records/mapping'
import { type ExternalTaskNewRecords, OutBoundDetailEntity, OutBoundManagerEntity } from '../../../../records/outboundVisits'
import { Offered } from '../../../../ui/choices/Offered'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'

const visiting = 2
const emptyForm = { manager: null as OutBoundManagerEntity | null, followPer: '' }

/** Is opened with the visit that waits for somebody to make it. */
export class DistributionCustomerController extends BaseController<ExternalTaskNewRecords> {
  private readonly draft = new Draft(this, `distributionCustomer ${this.args.id}`, emptyForm)
  readonly form = this.draft.form
  private readonly managers = new Offered(this, list(OutBoundManagerEntity), '/appapi/outboundApply/outboundList')
  @observable accessor details: OutBoundDetailEntity | null = null
  @observable accessor isUnfolded = false

  override onInit() {
    void this.getOutboundDetail()
    void this.managers.readAhead()
  }

  private async getOutboundDetail() {
    const { result } = await this.getRequest(OutBoundDetailEntity, '/appapi/outboundApply/details', { params: { id: this.args.id } })
    if (result) this.details = result
  }

  /** Details that have not come are asked for once more. */
  unfold = () => {
    this.isUnfolded = !this.isUnfolded
    if (this.isUnfolded && !this.details) void this.getOutboundDetail()
  }

  /** Titles and contents of what is known about the visit. */
  get detailItems(): [title: string, content: string | null][] {
    if (!this.details) return []
    const { agentNickname, clientName, userType, startTime, address, remark, bidPeice } = this.details
    return [
      ['发起人', agentNickname],
      ['客户名称', clientName],
      ['用户类别', userType],
      ['外访时间', timeText(startTime)],
      ['外访地址', address],
      ['诉求', remark],
      ['报价', bidPeice === null ? '' : decimalText(bidPeice)],
    ]
  }

  chooseManager = async () => {
    const manager = await this.managers.choose((managers) => showPickerModal(managers, { selectPickerType: 'salesperson' }))
    if (manager) this.form.manager = manager
  }

  /** Answers whether the visit was assigned. */
  outBoundCheckout = async (): Promise<boolean> => {
    const { manager, followPer } = this.form
    if (!manager) return refuse('请选择外访经理')
    return this.draft.send('/appapi/outboundApply/updateStatus', {
      id: this.args.id,
      status: visiting,
      outboundSuid: manager.userId,
      followPer,
    })
  }
}
