import { areaTree } from '../shared/areaTree'
import { timeText } from '../shared/times'
import { billTypes, kindsOf, tagsOf } from './kinds'
import type { Member } from './members'

const yuan = (text: unknown) => (text === '' || text == null ? null : Number(text))
const isAmount = (amount: number | null) => amount === null || (Number.isFinite(amount) && amount >= 0)

/** What an order needs, and what is said where it is missing; in the order of the form. */
export function faultIn(form: Record<string, any>): string | null {
  const [budget, subject, source] = [form.budgetAmount, form.subjectAmount, form.caseSourceAmount].map(yuan)
  if (!billTypes.some(({ id }) => id === form.lawMarketTopBizKindId)) return '请选择发单类型'
  if (!form.cityCode) return '请选择地域'
  if (!form.lawMarketBizKindId && !form.bizKindName) return '请选择类型'
  if (![budget, subject, source].every((amount) => isAmount(amount ?? null))) return '金额格式不正确'
  if (form.lawMarketTopBizKindId === 3 && (!subject || !source)) return '请填写标的额和案源费'
  if (!form.username) return '请填写联系人'
  if (!/^1\d{10}$/.test(form.contactsMobile)) return '手机号格式不正确'
  return form.caseDetails ? null : '请填写案件详情'
}

function namesOf(kind: string, ids: unknown[], other: string) {
  const names = tagsOf(kind).flatMap(({ id, tagKey }) => (ids.includes(id) ? tagKey : []))
  return other ? [...names, other] : names
}

function placeOf(provinceCode: string, cityCode: string) {
  const province = areaTree.find(({ areaCode }) => areaCode === provinceCode)
  const city = province?.children.find(({ areaCode }) => areaCode === cityCode)
  return { provinceCode, cityCode, provinceName: province?.areaName ?? '', cityName: city?.areaName ?? '' }
}

/** What a form that has no fault comes to. */
export function orderFrom(form: Record<string, any>, publisher: Member) {
  const type = billTypes.find(({ id }) => id === form.lawMarketTopBizKindId)!
  return {
    ...placeOf(form.provinceCode, form.cityCode),
    publisher,
    lawMarketTopBizKindId: type.id,
    bizKindName: kindsOf(type).find(({ id }) => id === form.lawMarketBizKindId)?.name ?? form.bizKindName,
    caseDetails: form.caseDetails,
    budgetAmount: yuan(form.budgetAmount) || null,
    subjectAmount: yuan(form.subjectAmount),
    caseSourceAmount: yuan(form.caseSourceAmount),
    availableDataList: namesOf('available_data', form.availableDataIds ?? [], form.availableDataIdName),
    specialRequirementList: namesOf('special_requirement', form.specialRequirementIds ?? [], form.specialRequirementName),
    createTime: timeText(),
  }
}
