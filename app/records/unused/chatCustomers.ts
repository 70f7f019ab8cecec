import { record, text, type ValueOf } from '../mapping'

export const ChatPayEntity = record('ChatPayEntity', { orderSn: text, money: text, goodsName: text, createTime: text })
export type ChatPayEntity = ValueOf<typeof ChatPayEntity>
