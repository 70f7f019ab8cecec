import { observable } from 'mobx'
import { BaseController } from '../../../../core/BaseController'
import { timeText } from '../../../../core/helpers/timeText'
import { decimalText, list } from '../../../../records/mapping'
import { type ExternalTaskNewRecords, OutBoundDetailEntity, OutBoundManagerEntity } from '../../../../records/outboundVisits'
import { RemoteOptions } from '../../../../ui/choices/RemoteOptions'
import { Form } from '../../../../ui/forms/Form'
import { choice, text } from '../../../../ui/forms/fields'
import { showPickerModal } from '../../../../ui/sheets/showPickerModal'
import { hasVisitChanged, visitingStatus } from '../hasVisitChanged'

/** Assigns a visit to a manager. The page is opened with a visit that has not been assigned yet. */
export class DistributionCustomerController extends BaseController<ExternalTaskNewRecords> {
  private readonly managers = new RemoteOptions(this, list(OutBoundManagerEntity), '/appapi/outboundApply/outboundList')
  readonly form = new Form(
    this,
    `distributionCustomer ${this.args.id}`,
    {
      manager: choice<OutBoundManagerEntity>('外访经理', () => this.chooseManager(), {
        hint: '请选择',
        missing: '请选择外访经理',
        show: ({ nickName }) => nickName,
        toParams: (manager) => ({ outboundSuid: manager?.userId ?? null }),
      }),
      followPer: text('随访人员', { hint: '请输入', must: false }),
    },
    { hasHappened: ({ outboundSuid }) => hasVisitChanged(this, this.args, visitingStatus, outboundSuid) },
  )
  readonly details = this.remoteValue(OutBoundDetailEntity, '/appapi/outboundApply/details', {
    method: 'get',
    getParams: () => ({ id: this.args.id }),
  })
  @observable accessor isUnfolded = false

  override onInit() {
    void this.managers.preload()
  }

  toggleDetails = () => {
    this.isUnfolded = !this.isUnfolded
  }

  get detailItems(): [title: string, content: string | null][] {
    if (!this.details.value) return []
    const { agentNickname, clientName, userType, startTime, address, remark, bidPeice } = this.details.value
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

  private chooseManager = () => this.managers.choose((managers) => showPickerModal(managers, { label: 'nickName' }))

  /** Resolves to whether the visit was assigned. */
  outBoundCheckout = () => this.form.send('/appapi/outboundApply/updateStatus', { id: this.args.id, status: visitingStatus })
}
