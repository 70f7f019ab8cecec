import { boolean, double, id, integer, list, record, text, type ValueOf } from '../mapping'

const contract = {
  id,
  contractTypeId: id,
  industryTypeId: id,
  contractTypeName: text,
  industryTypeName: text,
  image: text,
  keyword: text,
  priceTotal: double,
  downloadTotal: integer,
  createTime: text,
}

export const ContractLibraryList = record('ContractLibraryList', contract)
export type ContractLibraryList = ValueOf<typeof ContractLibraryList>

export const ContractLibraryTypeContractList = record('ContractLibraryTypeContractList', { id, name: text })
export type ContractLibraryTypeContractList = ValueOf<typeof ContractLibraryTypeContractList>

export const ContractLibraryTypeIndustryList = record('ContractLibraryTypeIndustryList', { id, name: text })
export type ContractLibraryTypeIndustryList = ValueOf<typeof ContractLibraryTypeIndustryList>

export const ContractLibraryEntity = record('ContractLibraryEntity', {
  list: list(ContractLibraryList),
  typeContractList: list(ContractLibraryTypeContractList),
  typeIndustryList: list(ContractLibraryTypeIndustryList),
})
export type ContractLibraryEntity = ValueOf<typeof ContractLibraryEntity>

export const MyContractEntity = record('MyContractEntity', contract)
export type MyContractEntity = ValueOf<typeof MyContractEntity>

export const ContractSureOssDatumDTOS = record('ContractSureOssDatumDTOS', {
  id,
  resources: text,
  originalName: text,
  type: text,
  groupingName: text,
  groupId: id,
  createTime: text,
})
export type ContractSureOssDatumDTOS = ValueOf<typeof ContractSureOssDatumDTOS>

export const ContractSureEntity = record('ContractSureEntity', {
  contractConfirmStatus: integer,
  appealReason: text,
  isUser: boolean,
  ossDatumDTOS: list(ContractSureOssDatumDTOS),
})
export type ContractSureEntity = ValueOf<typeof ContractSureEntity>

export const GroupContractEntity = record('GroupContractEntity', {
  id,
  resources: text,
  originalName: text,
  type: text,
  groupingName: text,
})
export type GroupContractEntity = ValueOf<typeof GroupContractEntity>

export const ContractTypeEntity = record('ContractTypeEntity', { id: text, name: text })
export type ContractTypeEntity = ValueOf<typeof ContractTypeEntity>
