import { boolean, double, integer, list, record, text, type ValueOf } from '../mapping'
import { VipGoodsResVoList } from '../membershipGoods'

export const VipGoodsEntity = record('VipGoodsEntity', { billLadingRate: double, resVoList: list(VipGoodsResVoList) })
export type VipGoodsEntity = ValueOf<typeof VipGoodsEntity>

export const VipDiscountEntity = record('VipDiscountEntity', {
  vipType: integer,
  equityType: integer,
  equityName: text,
  discount: integer,
  discountLabel: text,
  vipTypeText: text,
  consultType: integer,
  isSystemPrice: boolean,
  sysOriginalPrice: double,
  sysDiscountPrice: double,
})
export type VipDiscountEntity = ValueOf<typeof VipDiscountEntity>
