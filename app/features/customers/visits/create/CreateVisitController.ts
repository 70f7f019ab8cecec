import { BaseController, quietly } from '../../../../core/BaseController'
import { timeText } from '../../../../core/helpers/timeText'
import type { IntendedCustomersRecords } from '../../../../records/customers'
import { ExternalTaskNewEntity, type ExternalTaskNewRecords } from '../../../../records/outboundVisits'
import { Form } from '../../../../ui/forms/Form'
import { amount, attachments, choice, date, longText, region, text } from '../../../../ui/forms/fields'
import { CustomerConfig } from '../../shared/CustomerConfig'
import type { TypeLevel } from '../../shared/TypeLevel'

/** The page is opened with the customer who is to be visited. */
export class CreateVisitController extends BaseController<IntendedCustomersRecords | undefined> {
  private readonly config = new CustomerConfig(this)

  readonly form = new Form(
    this,
    `createVisit ${this.args?.id ?? this.args?.mobile}`,
    {
      startTime: date('外访时间', { precision: 'minute', hint: '请选择时间', missing: '请选择外访时间' }),
      typeLevel: choice<TypeLevel>('意向级别', () => this.config.choose('intentionLevelOptions'), {
        show: ({ name }) => name,
        toParams: (level) => ({ intentionLevel: level?.value ?? null }),
      }),
      bidPrice: amount('报价', { toParams: (price) => ({ bidPeice: price }) }),
      location: region('外访所在地', { hint: '请选择', missing: '请选择外访所在地' }),
      address: text('外访地址', { missing: '请输入外访详细地址' }),
      userIssue: longText('用户诉求', { missing: '请输入用户诉求', toParams: (issue) => ({ remark: issue }) }),
      files: attachments('上传附件'),
    },
    { hasHappened: (sentParams) => this.isVisitListed(sentParams) },
  )

  override onInit() {
    this.config.preload()
  }

  /** Whether the visit is in the list of visits that have not been assigned yet. */
  private async isVisitListed({ scId, address, startTime }: Record<'scId' | 'address' | 'startTime', string>): Promise<boolean> {
    const params = { beginTime: '', endTime: '', clientMobile: null, clientName: null, statusAs: '0', pageNum: 1, pageSize: 10 }
    const { result } = await this.readByPost(ExternalTaskNewEntity, '/appapi/outboundApply/list', { params, ...quietly })
    const isSentVisit = (visit: ExternalTaskNewRecords) =>
      String(visit.scId) === scId && visit.address === address && timeText(visit.startTime) === timeText(startTime)
    return result?.records?.some(isSentVisit) ?? false
  }

  /** Resolves to whether the application was sent. */
  addVisit = () => this.form.send('/appapi/outboundApply/add', { scId: this.args?.id?.toString() ?? null })
}
