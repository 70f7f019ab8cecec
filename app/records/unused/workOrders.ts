import { double, record, text, type ValueOf } from '../mapping'

export const ComplainEntity = record('ComplainEntity', { nickname: text, content: text, createTime: text })
export type ComplainEntity = ValueOf<typeof ComplainEntity>

export const LawyerLetterEntity = record('LawyerLetterEntity', { orderSn: text, money: double, createTime: text, goodsName: text })
export type LawyerLetterEntity = ValueOf<typeof LawyerLetterEntity>
