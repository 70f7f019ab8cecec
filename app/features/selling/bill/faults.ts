import { accountOf, type Bill, type Field, isDirect, type Kind, mobileLength } from './Bill'
import { isAmount } from './fees'

type Rule = [isBroken: (bill: Bill) => boolean, text: string, field: Field]

/** It is the number that finds the account. */
const noAccount: Rule = [(bill) => !accountOf(bill), '请选择主体', 'mobile']
const noContract: Rule = [({ contracts }) => !contracts.length, '请上传合同', 'contracts']
const inAnyBill: Rule[] = [
  [({ mobile }) => mobile.length !== mobileLength, '请输入正确的手机号', 'mobile'],
  [({ salesperson }) => !salesperson, '请选择业务员', 'salesperson'],
  [({ line }) => !line, '请选择产品线', 'line'],
]
const noAmount: Rule[] = [
  [({ amount }) => !amount, '请输入成交金额', 'amount'],
  [({ amount }) => !isAmount(amount), '成交金额输入有误', 'amount'],
]

/** In the order in which they are looked at. */
const rules: Record<Kind, Rule[]> = {
  opening: [
    noAccount,
    [(bill) => !isDirect(bill) && !bill.contracts.length, '请上传合同', 'contracts'],
    ...inAnyBill,
    [(bill) => isDirect(bill) && bill.isPaidToHeadOffice && !bill.vouchers.length, '请上传凭证', 'vouchers'],
    ...noAmount,
    [({ openingGoods }) => !openingGoods, '请选择vip套餐', 'openingGoods'],
    [({ openingGoods, amount }) => Number(amount) < (openingGoods?.minPracticalMoney ?? 0), '成交金额低于指导价', 'amount'],
  ],
  upgrade: [
    noAccount,
    [({ membership }) => !membership, '请选择需要升级的会员', 'membership'],
    noContract,
    ...inAnyBill,
    ...noAmount,
    [({ upgradeGoods }) => !upgradeGoods, '请选择升级套餐', 'upgradeGoods'],
  ],
}

/** What the first thing that is missing or wrong asks for. */
export function faultIn(bill: Bill, kind: Kind) {
  const [, text, field] = rules[kind].find(([isBroken]) => isBroken(bill)) ?? []
  return text && field ? { text, field } : undefined
}
