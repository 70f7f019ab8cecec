import { boolean, double, integer, list, record, text, type ValueOf } from './mapping'

export const CreateOrderPaymentTypeResVoList = record('CreateOrderPaymentTypeResVoList', {
  enable: boolean,
  name: text,
  value: integer, // 1 WeChat, 2 Alipay
})
export type CreateOrderPaymentTypeResVoList = ValueOf<typeof CreateOrderPaymentTypeResVoList>

/** An order that waits for its payment. */
export const CreateOrderEntity = record('CreateOrderEntity', {
  createTime: text,
  name: text,
  orderNo: text,
  paymentTypeResVoList: list(CreateOrderPaymentTypeResVoList),
  price: double, // fen for the shop's orders, yuan for the digital human's
})
export type CreateOrderEntity = ValueOf<typeof CreateOrderEntity>

/** What Alipay or WeChat needs to take a payment. */
export const PayOrderEntity = record('PayOrderEntity', {
  paymentNo: text,
  orderStr: text, // Alipay's
  orderNo: text,
  timeStamp: text,
  package: text, // not read: WeChat takes packageValue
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
