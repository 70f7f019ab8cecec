import { expect, test } from 'vitest'
import { VipGoodsResVoList } from '../../../records/membershipGoods'
import { openingFeeOf } from './fees'

const fixedFeeGoods = { minPracticalMoney: 5000, platformFee: 300, maxGuidePrice: 20_000, platformRatio: 0.05 }
const percentageFeeGoods = { minPracticalMoney: 5000, platformRatio: 0.07 }

test.each([
  [fixedFeeGoods, '', { text: '待计算' }],
  [fixedFeeGoods, '4999.99', { text: '待计算', tip: 'under' }],
  [fixedFeeGoods, '5000', { text: '300.0' }],
  [fixedFeeGoods, '20000', { text: '300.0' }],
  [fixedFeeGoods, '20001', { text: '1000.05', tip: 'above' }],
  [percentageFeeGoods, '10000', { text: '700.00' }],
  [percentageFeeGoods, '5000.99', { text: '350.06' }],
  [{ platformRatio: 0.07 }, '10000', { text: '待计算' }],
  [fixedFeeGoods, '1.2.3', { text: '待计算' }],
])('the fee for package %j at %s is %j', (goods, amount, fee) => expect(openingFeeOf(VipGoodsResVoList.create(goods), amount)).toEqual(fee))
