import { boolean, double, integer, list, record, text, type ValueOf } from './mapping'

export const CreateOrderPaymentTypeResVoList = record('CreateOrderPaymentTypeResVoList', {
  enable: boolean,
  name: text,
  value: integer, // 1 WeChat, 2 Alipay
})
export type CreateOrderPaymentTypeResVoList = ValueOf<typeof CreateOrderPaymentTypeResVoList>

/** An order that is not paid yet. */
export const CreateOrderEntity = record('CreateOrderEntity', {
  createTime: text,
  name: text,
  orderNo: text,
  paymentTypeResVoList: list(CreateOrderPaymentTypeResVoList),
  price: double, // fen for the shop's orders, yuan for the digital human's
})
export type CreateOrderEntity = ValueOf<typeof CreateOrderEntity>

/** The parameters of a payment with Alipay or WeChat. */
export const PayOrderEntity = record('PayOrderEntity', {
  paymentNo: text,
  orderStr: text, // all parameters for Alipay
  orderNo: text,
  timeStamp: text,
  package: text, // unused, because WeChat takes packageValue
  sign: text,
  appId: text,
  signType: text,
  nonceStr: text,
  partnerId: text,
  packageValue: text,
  extData: text,
  prepayId: text,
})
export type PayOrderEntity = ValueOf<typeof PayOrderEntity>
