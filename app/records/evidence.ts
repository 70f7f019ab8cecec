import { any, double, id, integer, list, record, text, type ValueOf } from './mapping'

/** A category of evidence, or a group of contracts. */
export const EvidenceLibTypeEntity = record('EvidenceLibTypeEntity', {
  key: id, // the category’s id
  value: text, // the category’s name
  bondDebtorName: text,
  bondDebtorId: id,
})
export type EvidenceLibTypeEntity = ValueOf<typeof EvidenceLibTypeEntity>

/** The values of `evidenceType`. */
export const evidenceTypes = { text: 1, image: 2, voice: 3, video: 4, file: 5 }

export const EvidenceLibKeywordsList = record('EvidenceLibKeywordsList', {
  id,
  evidenceType: integer,
  evidenceContent: text, // the text, or the URL of the file
  evidenceFileName: text,
  evidenceSnapshot: text, // the preview image of a video
  sender: text,
  avatar: text,
  sendTime: text,
  createBy: text, // the user who saved the evidence
  createTime: text,
  remark: text,
})
export type EvidenceLibKeywordsList = ValueOf<typeof EvidenceLibKeywordsList>

export const EvidenceLibEntity = record('EvidenceLibEntity', { total: integer, keywordsList: list(EvidenceLibKeywordsList) })
export type EvidenceLibEntity = ValueOf<typeof EvidenceLibEntity>

/** The category with a given name, and the debtor that it belongs to. */
export const EvidenceDetailEntity = record('EvidenceDetailEntity', { bondDebtorId: id, bondDebtorName: text, key: id, value: integer })
export type EvidenceDetailEntity = ValueOf<typeof EvidenceDetailEntity>

export const EvidenceBondDebtorEntity = record('EvidenceBondDebtorEntity', {
  address: text,
  agentTenantType: integer,
  agreementFiles: list(any),
  agreementId: id,
  appNickname: text,
  appUid: any,
  beginFollowTime: text,
  beginTime: text,
  bondDebtorList: list(any),
  brokerageMoneyTotal: any,
  chargeStandard: double,
  cityAgentId: any,
  createId: id,
  createIds: text,
  createTime: text,
  creditorKey: text,
  creditorName: text,
  creditorUserIdList: list(any),
  creditorsSql: text,
  creditorsStatus: any,
  debtKey: text,
  debtTotal: double,
  debtorIdList: list(any),
  endFollowTime: text,
  endTime: text,
  files: list(any),
  followStatus: text,
  gid: id,
  id,
  identityCard: text,
  interestTotal: double,
  isAsc: text,
  isDelete: text,
  isExport: any,
  isFinish: text,
  isMissing: text,
  isSettle: any,
  lastRepayTime: any,
  mobile1: text,
  mobile2: text,
  mobile3: text,
  name: text,
  newFollowTime: any,
  newRepaymentStatus: text,
  orderBy: text,
  ossDatumName: text,
  planFollowTime: any,
  queryType: text,
  remark: text,
  suid: any,
  suid1: any,
  takeMoneyTotal: any,
  totalRepayMoney: any,
  uid: id,
  userIsVip: text,
  userVipType: text,
  vipValidDate: any,
  wechat: text,
})
export type EvidenceBondDebtorEntity = ValueOf<typeof EvidenceBondDebtorEntity>
