import type { BillTypeEntity } from '../../../records/marketBills'
import { regionText } from '../../../ui/address/showAddressSelector'
import { amount, choice, longText, region, text } from '../../../ui/forms/fields'

/** The kind of an order: one from the back end, or a typed one, which has no id. */
export interface ChosenKind {
  id: number | bigint | null
  name: string
}

export interface ChosenTags {
  tags: { id: number | bigint | null; tagKey: string | null }[]
  other: string
}

interface PublishChoices {
  kind: () => Promise<ChosenKind | null | undefined>
  tags: (tagKind: TagKind) => Promise<ChosenTags | undefined>
}

export const tagKinds = { available_data: '现有资料', special_requirement: '特殊要求' }
export type TagKind = keyof typeof tagKinds

const tagsText = ({ tags, other }: ChosenTags) => [...tags.map(({ tagKey }) => tagKey), other].filter(Boolean).join('、')

const tagsField = (tagKind: TagKind, [idsParam, textParam]: [string, string], { tags }: PublishChoices, when: () => boolean) =>
  choice(tagKinds[tagKind], () => tags(tagKind), {
    show: tagsText,
    toParams: (chosen) => ({ [idsParam]: chosen?.tags.map(({ id }) => id) ?? [], [textParam]: chosen?.other ?? '' }),
    when,
  })

/** The form's rows and two of their labels, by the type of the order. All other types use `agencyRows`. */
const rowsByType: Record<string, { region: string; kind: string; rows: string[] }> = {
  1: { region: '协作地域', kind: '协作类型', rows: ['place', 'kind', 'budgetAmount'] },
  2: { region: '查档地域', kind: '查档类型', rows: ['place', 'kind', 'availableData', 'specialRequirement', 'budgetAmount'] },
}
const agencyRows = { region: '律师地域', kind: '案件类型', rows: ['place', 'kind', 'subjectAmount', 'caseSourceAmount'] }

/** Parameters that only some types of orders have. The form replaces those of its own rows, and sends the others as empty. */
export const emptyOrderParams = {
  budgetAmount: '',
  availableDataIds: [],
  availableDataIdName: '',
  specialRequirementIds: [],
  specialRequirementName: '',
  subjectAmount: '',
  caseSourceAmount: '',
}

export function publishFields(type: BillTypeEntity | undefined, choices: PublishChoices) {
  const { region: regionTitle, kind, rows } = rowsByType[String(type?.id)] ?? agencyRows
  const hasRow = (name: string) => () => rows.includes(name)
  return {
    place: region(regionTitle, {
      toParams: (chosen) => ({
        provinceCode: chosen?.province.areaCode ?? null,
        cityCode: chosen?.city.areaCode ?? null,
        areaCode: '',
        address: chosen ? regionText(chosen) : '',
      }),
    }),
    kind: choice<ChosenKind | null>(kind, choices.kind, {
      show: (chosen) => chosen?.name,
      toParams: (chosen) => ({ lawMarketBizKindId: chosen?.id ?? null, bizKindName: chosen?.id == null ? (chosen?.name ?? '') : null }),
    }),
    availableData: tagsField('available_data', ['availableDataIds', 'availableDataIdName'], choices, hasRow('availableData')),
    specialRequirement: tagsField(
      'special_requirement',
      ['specialRequirementIds', 'specialRequirementName'],
      choices,
      hasRow('specialRequirement'),
    ),
    budgetAmount: amount('预算金额', {
      hint: '不填表示可议价',
      must: false,
      unit: '元',
      when: hasRow('budgetAmount'),
    }),
    subjectAmount: amount('标的额', { when: hasRow('subjectAmount') }),
    caseSourceAmount: amount('案源费', { when: hasRow('caseSourceAmount') }),
    username: text('联系人', { hint: '请填写联系人' }),
    contactsMobile: text('手机号', { hint: '请填写手机号', keyboardType: 'phone', allowed: /\d/ }),
    caseDetails: longText('案件详情', { hint: '请输入详情', lines: 4 }),
  }
}
