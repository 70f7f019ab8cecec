import { BaseController } from '../../../../core/BaseController'
import { Draft } from '../../../../core/Draft'
import { loading } from '../../../../core/pages/loading'
import { refuse } from '../../../../core/pages/toast'
import { checkoutIsNumber } from '../../../../core/ToolsUtil'
import type { IntendedCustomersRecords } from '../../../../records/customers'
import { Attachments } from '../../../../services/uploads/Attachments'
import { CommonUpload, type FileObject } from '../../../../services/uploads/CommonUpload'
import { regionText, showAddressSelector } from '../../../../ui/address/showAddressSelector'
import { showDatePicker } from '../../../../ui/dates/showDatePicker'
import { ImagePickerManager } from '../../../../ui/media/ImagePickerManager'
import { CustomerConfig } from '../../shared/CustomerConfig'
import type { TypeLevel } from '../../shared/TypeLevel'

const emptyForm = {
  startTime: '',
  typeLevel: null as TypeLevel | null,
  bidPrice: '',
  location: '',
  cityCode: null as string | null,
  address: '',
  userIssue: '',
  files: [] as FileObject[],
}

/** Is opened with the customer who is to be visited. */
export class CreateVisitController extends BaseController<IntendedCustomersRecords | undefined> {
  private readonly draft = new Draft(this, `createVisit ${this.args?.id ?? this.args?.mobile}`, emptyForm)
  readonly form = this.draft.form
  readonly attachments = new Attachments(this.form.files, CommonUpload.uploadFile)
  private readonly config = new CustomerConfig(this)

  override onInit() {
    void this.config.load()
    void this.attachments.uploadAll()
    this.untilClosed(this.attachments.stop)
  }

  chooseTime = async () => {
    const startTime = await showDatePicker({ precision: 'minute' })
    if (startTime) this.form.startTime = startTime
  }
  chooseLevel = async () => {
    const level = await this.config.choose('intentionLevelOptions')
    if (level) this.form.typeLevel = level
  }
  chooseLocation = async () => {
    const region = await showAddressSelector()
    if (region) Object.assign(this.form, { location: regionText(region), cityCode: region.city.areaCode })
  }

  attach = async () => {
    const picked = await ImagePickerManager.selectFileOrImage()
    if (picked) this.attachments.add({ path: picked.path, fileName: picked.name, fileUrl: null, isUploaded: null, uploadProgress: null })
  }

  /** What the first field that is missing or wrong asks for. */
  private get fault(): string | undefined {
    const { startTime, typeLevel, bidPrice, location, address, userIssue } = this.form
    if (!startTime) return '请选择外访时间'
    if (!typeLevel?.name) return '请选择意向级别'
    if (!bidPrice) return '请输入报价'
    if (!checkoutIsNumber(bidPrice, { checkDouble: true })) return '报价输入有误'
    if (!location) return '请选择外访所在地'
    if (!address) return '请输入外访详细地址'
    if (!userIssue) return '请输入用户诉求'
    return undefined
  }

  /** Answers whether the visit was asked for. */
  addVisit = async (): Promise<boolean> => {
    if (this.fault) return refuse(this.fault)
    const { typeLevel, bidPrice, userIssue, address, startTime, cityCode, files } = this.form
    if (!(await loading.during(this.attachments.uploadAllToSend(), '附件上传中'))) return false
    return this.draft.send('/appapi/outboundApply/add', {
      files: files.map(({ fileUrl, fileName }) => ({ fileUrl, fileName })),
      intentionLevel: typeLevel!.value,
      bidPeice: bidPrice,
      remark: userIssue,
      scId: this.args?.id?.toString() ?? null,
      address,
      startTime,
      cityCode,
    })
  }
}
