import { double, id, integer, record, text, type ValueOf } from '../mapping'

export const ConsultDetailEntity = record('ConsultDetailEntity', {
  consultId: id,
  vipType: integer,
  vipTypeText: text,
  discount: double,
  answerId: id,
  seatId: id,
  answerNickName: text,
  answerAvatar: text,
  serviceStatus: integer,
  serviceStatusText: text,
  servicePayStatus: integer,
  servicePayStatusText: text,
})
export type ConsultDetailEntity = ValueOf<typeof ConsultDetailEntity>
