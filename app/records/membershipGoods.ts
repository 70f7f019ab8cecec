import { double, id, integer, money, record, text, type ValueOf } from './mapping'

/** A membership package. */
export const VipGoodsResVoList = record('VipGoodsResVoList', {
  id,
  info: text,
  maxGuidePrice: money,
  platformFee: double, // the fee for prices up to `maxGuidePrice`
  minPracticalMoney: double, // the lowest price allowed
  platformRatio: double, // the fee as a fraction of the price, if the price is above `maxGuidePrice` or there is no `platformFee`
  price: money,
  productLineType: integer,
  giveVipDays: text,
})
export type VipGoodsResVoList = ValueOf<typeof VipGoodsResVoList>

/** The fee of an upgrade. */
export const CalculateMoneyEntity = record('CalculateMoneyEntity', {
  billLadingMoney: double, // below 0 if the upgrade is not possible
  formula: text,
  formulaExplain: text,
})
export type CalculateMoneyEntity = ValueOf<typeof CalculateMoneyEntity>

/** A gift that comes with a package. */
export const GiveEntity = record('GiveEntity', { goodsName: text, id, quantity: integer })
export type GiveEntity = ValueOf<typeof GiveEntity>

export const SuperiorEntity = record('SuperiorEntity', {
  nickName: text,
  staffId: id,
  staffLevel: integer, // 3 销售总监, 4 销售主任
})
export type SuperiorEntity = ValueOf<typeof SuperiorEntity>
