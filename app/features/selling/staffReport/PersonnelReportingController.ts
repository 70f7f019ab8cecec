import dayjs from 'dayjs'
import { observable } from 'mobx'
import { SingleAnswer } from '../../../core/answers/SingleAnswer'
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
  private read = (yearMonth: string, manner: Manner) =>
    this.getRequest(ReportEntity, '/appapi/app/target/getReportData', { params: { yearMonth }, ...manner })

  readonly report = this.withPage(
    new SingleAnswer({
      by: () => this.yearMonth,
      ask: this.read,
      take: ({ saleStaffCount, rearStaffCount }) => {
        this.saleStaffCount = saleStaffCount ?? '0'
        this.rearStaffCount = rearStaffCount ?? '0'
      },
    }),
  )

  get canSubmit() {
    return !this.report.isOutdated && this.report.value?.isEdit === true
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
    if (yearMonth === this.yearMonth && !this.report.isOutdated) return // what the user has typed for it stays
    Object.assign(this, { yearMonth, saleStaffCount: '', rearStaffCount: '' })
    await this.report.read()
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
