import dayjs from 'dayjs'
import { BaseController, quietly, type RequestVisibility } from '../../../core/BaseController'
import { now } from '../../../core/helpers/now'
import { checkoutIsNumber } from '../../../core/helpers/ToolsUtil'
import { showErrorToast } from '../../../core/pages/toast'
import { RemoteValue } from '../../../core/remoteValues/RemoteValue'
import { writeJson } from '../../../records/json'
import { ReportEntity } from '../../../records/personnelReport'
import { defaultDateBounds, showDatePicker } from '../../../ui/dates/showDatePicker'
import type { Field } from '../../../ui/forms/Field'
import { Form } from '../../../ui/forms/Form'
import { hiddenField, text } from '../../../ui/forms/fields'

const monthFormat = 'YYYY-MM'
const maxDigits = 8
const zero = '0'

function validateCount(count: string) {
  if (!checkoutIsNumber(count)) return '输入格式有误'
  return count.length > maxDigits ? '请输入正确人员数量' : undefined
}

function staffCountField(title: string): Field<string> {
  const baseField = text(title, { keyboardType: 'number', validate: validateCount })
  return {
    ...baseField,
    draw: (fieldProps) =>
      baseField.draw({ ...fieldProps, change: (count) => fieldProps.change(fieldProps.value === zero ? removeInitialZero(count) : count) }),
  }
}
/** Removes the initial 0 after the user has typed a digit before or after it. */
function removeInitialZero(count: string) {
  const { selectionEnd } = document.activeElement as HTMLInputElement
  if (count.startsWith(zero)) return count.slice(1)
  return count.slice(selectionEnd!) === zero ? count.slice(0, -1) : count
}

/** Lets the user report the number of staff for a month. */
export class PersonnelReportingController extends BaseController {
  private readReport = (yearMonth: string, visibility: RequestVisibility) =>
    this.getRequest(ReportEntity, '/appapi/app/target/getReportData', { params: { yearMonth }, ...visibility })

  readonly form = new Form(
    this,
    'staffReport',
    {
      saleStaffCount: staffCountField('销售人数'),
      rearStaffCount: staffCountField('后勤人数'),
      yearMonth: hiddenField(now().format(monthFormat), { toParams: (yearMonth) => ({ yearMonth }) }),
    },
    {
      isSecret: true,
      subject: 'staffReport',
      hasHappened: async ({ yearMonth, saleStaffCount, rearStaffCount }) => {
        const { result } = await this.readReport(yearMonth, quietly)
        return Number(result?.saleStaffCount) === Number(saleStaffCount) && Number(result?.rearStaffCount) === Number(rearStaffCount)
      },
    },
  )

  /** The form's values before the user has typed anything, as JSON. */
  private untouchedJson = writeJson(this.form.values)

  readonly report = this.attachValue(
    new RemoteValue({
      getParams: () => this.yearMonth,
      request: this.readReport,
      onLoaded: ({ saleStaffCount, rearStaffCount }) => {
        const { values } = this.form
        if (writeJson(values) !== this.untouchedJson) return
        Object.assign(values, { saleStaffCount: saleStaffCount ?? zero, rearStaffCount: rearStaffCount ?? zero })
        this.untouchedJson = writeJson(values)
      },
    }),
    { followsChanges: true },
  )

  get yearMonth() {
    return this.form.values.yearMonth
  }

  get canSubmit() {
    return !this.report.isOutdated && this.report.value?.isEdit === true
  }

  chooseMonth = async () => {
    const chosenMonth = await showDatePicker({ precision: 'month', start: this.yearMonth, ...defaultDateBounds })
    if (!chosenMonth) return
    if (dayjs(chosenMonth).diff(now(), 'day') >= 1) return void showErrorToast('不能大于当前时间')
    const yearMonth = dayjs(chosenMonth).format(monthFormat)
    if (yearMonth === this.yearMonth && !this.report.isOutdated) return // keeps what the user has typed for this month
    this.form.discard()
    this.form.set('yearMonth', yearMonth)
    this.untouchedJson = writeJson(this.form.values)
    await this.report.load()
  }

  editReportData = () => this.form.send('/appapi/app/target/editReportData')
}
