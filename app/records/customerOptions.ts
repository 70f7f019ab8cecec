import { boolean, id, integer, list, type RecordSchema, record, text, type ValueOf } from './mapping'

const optionWith = <T extends object>(params: RecordSchema<T>) => ({
  default: boolean,
  createTime: text,
  listClass: text,
  remark: text,
  updateTime: text,
  isDefault: text,
  cssClass: text,
  dictCode: id,
  dictType: text,
  dictLabel: text,
  params,
  dictSort: integer,
  searchValue: text,
  status: text,
  createBy: text,
  updateBy: text,
  dictValue: text,
})

export const CustomerConfigIntentionLevelOptionsParams = record('CustomerConfigIntentionLevelOptionsParams', {})
export type CustomerConfigIntentionLevelOptionsParams = ValueOf<typeof CustomerConfigIntentionLevelOptionsParams>

export const CustomerConfigIntentionLevelOptions = record(
  'CustomerConfigIntentionLevelOptions',
  optionWith(CustomerConfigIntentionLevelOptionsParams),
)
export type CustomerConfigIntentionLevelOptions = ValueOf<typeof CustomerConfigIntentionLevelOptions>

export const CustomerConfigClientTypeOptionsParams = record('CustomerConfigClientTypeOptionsParams', {})
export type CustomerConfigClientTypeOptionsParams = ValueOf<typeof CustomerConfigClientTypeOptionsParams>

export const CustomerConfigClientTypeOptions = record('CustomerConfigClientTypeOptions', optionWith(CustomerConfigClientTypeOptionsParams))
export type CustomerConfigClientTypeOptions = ValueOf<typeof CustomerConfigClientTypeOptions>

export const CustomerConfigEvidenceOptionsParams = record('CustomerConfigEvidenceOptionsParams', {})
export type CustomerConfigEvidenceOptionsParams = ValueOf<typeof CustomerConfigEvidenceOptionsParams>

export const CustomerConfigEvidenceOptions = record('CustomerConfigEvidenceOptions', optionWith(CustomerConfigEvidenceOptionsParams))
export type CustomerConfigEvidenceOptions = ValueOf<typeof CustomerConfigEvidenceOptions>

export const CustomerConfigEntity = record('CustomerConfigEntity', {
  intentionLevelOptions: list(CustomerConfigIntentionLevelOptions),
  clientTypeOptions: list(CustomerConfigClientTypeOptions),
  evidenceOptions: list(CustomerConfigEvidenceOptions),
})
export type CustomerConfigEntity = ValueOf<typeof CustomerConfigEntity>
