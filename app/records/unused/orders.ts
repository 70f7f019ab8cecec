import { boolean, double, integer, list, record, text, type ValueOf } from '../mapping'

export const DigitalHumanVipOrderPaymentTypeResVoList = record('DigitalHumanVipOrderPaymentTypeResVoList', {
  enable: boolean,
  name: text,
  value: integer,
})
export type DigitalHumanVipOrderPaymentTypeResVoList = ValueOf<typeof DigitalHumanVipOrderPaymentTypeResVoList>

export const DigitalHumanVipOrderEntity = record('DigitalHumanVipOrderEntity', {
  createTime: text,
  name: text,
  orderNo: text,
  paymentTypeResVoList: list(DigitalHumanVipOrderPaymentTypeResVoList),
  price: double,
})
export type DigitalHumanVipOrderEntity = ValueOf<typeof DigitalHumanVipOrderEntity>
