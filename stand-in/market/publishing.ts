/*
 * Turns a submitted order form into the fields of a new order, which has no id or status yet.
 * Validation comes first, and the type has to be known before its code can decide whether the
 * stricter agency rules apply. Ids are then resolved to names through the lists of kinds, the tags
 * and the area tree, so the order carries readable text and needs no later lookup.
 */
import { areaTree, cityCodes } from '../shared/areaTree'
import { isYuan, mobileRule, type Rule, validate } from '../shared/refusals'
import { formatTime } from '../shared/times'
import { billKindsOf, billTypes, tagsOf } from './kinds'
import type { Member } from './members'

/**
 * An amount left blank becomes null, meaning not given; Number('') would turn it into 0.
 */
const parseYuan = (text: unknown) => (text === '' || text == null ? null : Number(text))
/**
 * Accepts a blank amount and otherwise demands a valid one.
 */
const amountRule: Rule = ['金额格式不正确', (text) => parseYuan(text) === null || isYuan(text)]
const requiredAmountRule: Rule = ['请填写标的额和案源费', isYuan]

/** Rules of the order form, in the order of its fields. */
const rules: Record<string, Rule> = {
  lawMarketTopBizKindId: ['请选择发单类型', billTypes.map(({ id }) => id)],
  cityCode: ['请选择地域', cityCodes],
  budgetAmount: amountRule,
  subjectAmount: amountRule,
  caseSourceAmount: amountRule,
  username: '请填写联系人',
  contactsMobile: mobileRule,
  caseDetails: '请填写案件详情',
}
/**
 * These run in addition to the general rules, and don't exempt a blank amount as amountRule does.
 */
const agencyRules = { subjectAmount: requiredAmountRule, caseSourceAmount: requiredAmountRule }

function namesOf(kind: string, ids: unknown, otherName: string) {
  // Accepts a single id as well as an array. A missing value becomes [undefined], which matches no
  // tag.
  const chosenIds = [ids].flat()
  // Names come out in the order of the tag list, and a repeated id counts once: ids [3, 1] of
  // available_data give '姓名', then '户籍地址'. The free text goes last.
  const names = tagsOf(kind).flatMap(({ id, tagKey }) => (chosenIds.includes(id) ? tagKey : []))
  return otherName ? [...names, otherName] : names
}

function regionOf(provinceCode: string, cityCode: string) {
  const province = areaTree.find(({ areaCode }) => areaCode === provinceCode)
  // The city is sought only among the children of its province; without a match the name is an
  // empty string.
  const city = province?.children.find(({ areaCode }) => areaCode === cityCode)
  return { provinceCode, cityCode, provinceName: province?.areaName ?? '', cityName: city?.areaName ?? '' }
}

export function createOrderFromForm(form: Record<string, any>, publisher: Member) {
  validate(form, rules)
  // The assertion holds because validate has already compared the id with those of billTypes.
  const type = billTypes.find(({ id }) => id === form.lawMarketTopBizKindId)!
  if (type.code === 'agency') validate(form, agencyRules)
  // An id of the chosen type takes precedence over free text: 103 under type 1 gives '阅卷复印', while
  // 203 isn't found there and falls back to form.bizKindName. If that is missing too, the next
  // line rejects the form.
  const bizKindName = billKindsOf(type).find(({ id }) => id === form.lawMarketBizKindId)?.name ?? form.bizKindName
  validate({ bizKindName }, { bizKindName: '请选择类型' })
  // A budget of 0 is stored as null, so prices and displayed amounts fall back to
  // caseSourceAmount. The other two amounts keep a 0.
  return {
    ...regionOf(form.provinceCode, form.cityCode),
    publisher,
    lawMarketTopBizKindId: type.id,
    bizKindName,
    caseDetails: form.caseDetails,
    budgetAmount: parseYuan(form.budgetAmount) || null,
    subjectAmount: parseYuan(form.subjectAmount),
    caseSourceAmount: parseYuan(form.caseSourceAmount),
    availableDataList: namesOf('available_data', form.availableDataIds, form.availableDataIdName),
    specialRequirementList: namesOf('special_requirement', form.specialRequirementIds, form.specialRequirementName),
    createTime: formatTime(),
  }
}
