import { integer, list, record, text, type ValueOf } from '../mapping'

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
