import { record, text, type ValueOf } from './mapping'

export const ImageDistinguishEntity = record('ImageDistinguishEntity', {
  socialCreditCode: text,
  compositionForm: text,
  natureBusiness: text,
  dateIncorporation: text,
  regTime: text,
  legalPerson: text,
  unitName: text,
  address: text,
  type: text,
  resource: text,
  resourceUrl: text,
})
export type ImageDistinguishEntity = ValueOf<typeof ImageDistinguishEntity>
