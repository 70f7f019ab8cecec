import { id, integer, list, money, pageOf, record, text, type ValueOf } from './mapping'

/** A service of the studio that clones looks or voices. */
export const AiServiceEntity = record('AiServiceEntity', {
  id,
  platformId: id,
  platformServiceUsableCount: integer,
  serviceCode: text,
  serviceType: integer,
  showName: text,
  unitName: text,
  description: text,
  unitNum: integer,
  unitPrice: money,
  userVipEquityId: id,
  vipDiscount: integer,
})
export type AiServiceEntity = ValueOf<typeof AiServiceEntity>

export const FigureListRecords = record('FigureListRecords', {
  createTime: text,
  id,
  name: text,
  platformServiceId: id,
  platformServiceName: text,
  sex: integer,
  userId: id,
  videoCover: text,
  videoSourceUrl: text,
  mergeMessage: text,
})
export type FigureListRecords = ValueOf<typeof FigureListRecords>

/** A page of the user's digital humans. */
export const FigureListEntity = pageOf('FigureListEntity', FigureListRecords)
export type FigureListEntity = ValueOf<typeof FigureListEntity>

export const VoiceListRecords = record('VoiceListRecords', {
  createTime: text,
  description: text,
  id,
  mergeStatus: integer,
  plaformVoiceId: text,
  platformServiceId: id,
  platformServiceName: text,
  sex: integer,
  status: integer,
  userId: id,
  sec: integer,
  voiceName: text,
  voiceSourceUrl: text,
})
export type VoiceListRecords = ValueOf<typeof VoiceListRecords>

/** A page of cloned voices. */
export const VoiceListEntity = pageOf('VoiceListEntity', VoiceListRecords)
export type VoiceListEntity = ValueOf<typeof VoiceListEntity>

export const DigitalHumanListRecords = record('DigitalHumanListRecords', {
  id,
  mergeStatus: integer, // 0 waiting, 1 in progress, 3 failed, else done
  name: text,
  createTime: text,
  platformServiceName: text,
  status: integer,
  userId: id,
  videoUrl: text,
  videoCover: text,
  mergeMessage: text,
})
export type DigitalHumanListRecords = ValueOf<typeof DigitalHumanListRecords>

/** A page of generated videos. */
export const DigitalHumanListEntity = pageOf('DigitalHumanListEntity', DigitalHumanListRecords)
export type DigitalHumanListEntity = ValueOf<typeof DigitalHumanListEntity>

/** The price of a video for the user. */
export const HumanVideoInfoEntity = record('HumanVideoInfoEntity', {
  platformServiceUsableCount: integer, // uses left
  unitName: text,
  unitNum: integer,
  unitPrice: money, // in points
  userPoints: integer,
  vipDiscount: integer,
})
export type HumanVideoInfoEntity = ValueOf<typeof HumanVideoInfoEntity>

/** An assistant that writes texts. */
export const HumanModelEntity = record('HumanModelEntity', {
  icon: text,
  id,
  image: text,
  priceType: integer,
  price: text,
  subTitle: text,
  title: text,
  isVip: integer, // 1 for members only
})
export type HumanModelEntity = ValueOf<typeof HumanModelEntity>

export const HumanModelDetailFormListOptions = record('HumanModelDetailFormListOptions', {
  label: text,
  value: text,
})
export type HumanModelDetailFormListOptions = ValueOf<typeof HumanModelDetailFormListOptions>

export const HumanModelDetailFormList = record('HumanModelDetailFormList', {
  defaultValue: text,
  field: text, // the key under which the answer is sent
  formType: text, // "1" and "2" text, "3" list, "4" radio buttons, "5" check boxes
  isRequired: text, // "1" required
  name: text,
  placeholder: text,
  options: list(HumanModelDetailFormListOptions),
})
export type HumanModelDetailFormList = ValueOf<typeof HumanModelDetailFormList>

export const HumanModelDetailEntity = record('HumanModelDetailEntity', {
  contentInstruct: text,
  icon: text,
  id,
  image: text,
  modelType: integer,
  price: money,
  isVip: integer,
  repositoryIds: text,
  roleInstruct: text,
  platformServiceId: id,
  subTitle: text,
  title: text,
  formList: list(HumanModelDetailFormList),
})
export type HumanModelDetailEntity = ValueOf<typeof HumanModelDetailEntity>

export const HumanArticleDetailEntity = record('HumanArticleDetailEntity', {
  attchmentList: list(text),
  content: text, // HTML
  id,
  thirdpartyUrl: text,
  title: text,
  videoPath: text,
})
export type HumanArticleDetailEntity = ValueOf<typeof HumanArticleDetailEntity>
