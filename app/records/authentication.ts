import { boolean, record, text, type ValueOf } from './mapping'

/** The data that was read from the photo of a lawyer’s licence. */
export const LawLicenseEntity = record('LawLicenseEntity', {
  certificateNumber: text,
  idCard: text,
  lawOffice: text,
  nickname: text,
  resource: text,
  sex: text, // "0" male
})
export type LawLicenseEntity = ValueOf<typeof LawLicenseEntity>

/** The parameters of the face check. */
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
