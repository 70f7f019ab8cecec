import { defineStates } from './defineStates'

/** What a buyer can do with an order of the shop. */
export type ShopOrderAction = 'cancel' | 'changeAddress' | 'pay' | 'confirm' | 'buyAgain'

export const unpaid = 1
export const finished = 4
export const cancelled = 5

const orderStates = defineStates<ShopOrderAction>({
  [unpaid]: { name: '待付款', tone: 'warning', can: ['pay', 'changeAddress', 'cancel'] },
  2: { name: '待发货', tone: 'active', can: ['buyAgain'] },
  3: { name: '已发货', tone: 'active', can: ['confirm', 'buyAgain'] },
  [finished]: { name: '已完成', tone: 'done', can: ['buyAgain'] },
  [cancelled]: { name: '已取消', tone: 'off', can: ['buyAgain'] },
  6: { name: '退款中', tone: 'warning', can: ['buyAgain'] },
  7: { name: '已退款', tone: 'off', can: ['buyAgain'] },
})

const unknownState = { name: '全部', tone: 'off', can: ['buyAgain'] } as const

export const shopOrderState = (status: number | null) => orderStates.of(status) ?? unknownState
/** Whether the parcel is on its way or has arrived. */
export const isShipped = (status: number | null) => status === 3 || status === finished
/** Whether nothing has been paid for the order. */
export const hasNoPayment = (status: number | null) => status === unpaid || status === cancelled
