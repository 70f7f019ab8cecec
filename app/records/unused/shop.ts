import { double, id, record, text, type ValueOf } from '../mapping'

export const OrderEntity = record('OrderEntity', {
  id,
  payType: text,
  payTypeText: text,
  status: text,
  payTime: text,
  money: double,
  orderSn: text,
  goodsName: text,
})
export type OrderEntity = ValueOf<typeof OrderEntity>
