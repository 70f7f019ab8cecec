import { boolean, integer, list, record, text, type ValueOf } from './mapping'

/** What was read from the photo of a lawyer’s licence. */
export const LawLicenseEntity = record('LawLicenseEntity', {
  certificateNumber: text,
  idCard: text,
  lawOffice: text,
  nickname: text,
  resource: text,
  sex: text, // "0" male
})
export type LawLicenseEntity = ValueOf<typeof LawLicenseEntity>

/** What the face check needs to start. */
export const IdCardEntity = record('IdCardEntity', {
  appId: text,
  errorMsg: text,
  faceId: text,
  isSucceed: boolean,
  nonce: text,
  orderNo: text,
  userId: text,
  sign: text,
})
export type IdCardEntity = ValueOf<typeof IdCardEntity>

export const LawyerEntity = record('LawyerEntity', {
  userId: text,
  avatar: text,
  nickname: text,
  sex: text,
  provinceCode: text,
  provinceName: text,
  cityCode: text,
  cityName: text,
  strengths: text,
  strengthsList: list(text),
  seniority: integer,
  serveTotal: integer,
  introduction: text,
  lawOffice: text,
})
export type LawyerEntity = ValueOf<typeof LawyerEntity>
