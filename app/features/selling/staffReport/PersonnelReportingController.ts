import dayjs from 'dayjs'
import { observable, observableRef } from 'mobx'
import { BaseController, type Manner, quietly } from '../../../core/BaseController'
import { refuse } from '../../../core/pages/toast'
import { checkoutIsNumber } from '../../../core/ToolsUtil'
import { ReportEntity } from '../../../records/personnelReport'
import { showDatePicker, usualDates } from '../../../ui/dates/showDatePicker'

const monthFormat = 'YYYY-MM'
const mostDigits = 8

/** How many people the unit has, month by month. */
export class PersonnelReportingController extends BaseController {
  @observable accessor yearMonth = dayjs().format(monthFormat)
  @observable accessor saleStaffCount = ''
  @observable accessor rearStaffCount = ''
  /** What the back end has for this month; null until it has come. */
  @observableRef accessor reportEntity: ReportEntity | null = null
  @observable accessor hasFailed = false

  override onInit() {
    this.readPage(this.getReportData)
  }

  get canSubmit() {
    return this.reportEntity?.isEdit === true
  }

  private read = (yearMonth: string, options?: Manner) =>
    this.getRequest(ReportEntity, '/appapi/app/target/getReportData', { params: { yearMonth }, ...options })

  getReportData = async () => {
    const { yearMonth } = this
    Object.assign(this, { reportEntity: null, saleStaffCount: '', rearStaffCount: '', hasFailed: false })
    const { result, succeeded } = await this.read(yearMonth)
    if (yearMonth !== this.yearMonth) return
    this.hasFailed = !succeeded
    if (!result) return
    this.reportEntity = result
    this.saleStaffCount = result.saleStaffCount ?? '0'
    this.rearStaffCount = result.rearStaffCount ?? '0'
  }

  chooseMonth = async () => {
    const chosen = await showDatePicker({
      precision: 'month',
      start: dayjs(`${this.yearMonth}-01`).toDate(),
      ...usualDates,
    })
    if (!chosen) return
    if (dayjs(chosen).diff(dayjs(), 'day') >= 1) return void refuse('不能大于当前时间')
    const yearMonth = dayjs(chosen).format(monthFormat)
    if (yearMonth === this.yearMonth && this.reportEntity) return // what the user has typed for it stays
    this.yearMonth = yearMonth
    await this.getReportData()
  }

  private get fault(): string | undefined {
    const { saleStaffCount, rearStaffCount } = this
    if (!saleStaffCount) return '请输入销售人数'
    if (!rearStaffCount) return '请输入后勤人数'
    const counts = [saleStaffCount, rearStaffCount]
    if (!counts.every((count) => checkoutIsNumber(count))) return '输入格式有误'
    return counts.some(({ length }) => length > mostDigits) ? '请输入正确人员数量' : undefined
  }

  editReportData = async (): Promise<boolean> => {
    if (this.fault) return refuse(this.fault)
    const { yearMonth, saleStaffCount, rearStaffCount } = this
    const hasHappened = async () => {
      const { result } = await this.read(yearMonth, quietly)
      return Number(result?.saleStaffCount) === Number(saleStaffCount) && Number(result?.rearStaffCount) === Number(rearStaffCount)
    }
    const params = { yearMonth, saleStaffCount, rearStaffCount }
    return this.submit('/appapi/app/target/editReportData', { params, hasHappened })
  }
}
