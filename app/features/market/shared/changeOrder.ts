import { type BaseController, type ChangeOptions, quietly } from '../../../core/BaseController'
import { OrderDetailBillEntity } from '../../../records/marketOrders'

export type OrderId = OrderDetailBillEntity['id']
type Options = Parameters<BaseController['getRequest']>[2]

export const readOrder = (controller: BaseController<any>, id: OrderId, options: Options = {}) =>
  controller.getRequest(OrderDetailBillEntity, '/appapi/lawMarketOrder/detail', { params: { id }, ...options })

interface Change extends Pick<ChangeOptions, 'asks'> {
  path: string
  /** The order's id, when left out; null sends nothing. */
  params?: object | null
  /** Whether an order looks as it does after this change. */
  isDone: (order: OrderDetailBillEntity) => boolean
}

/** Where the answer to a change gets lost, the order itself tells whether it was made. */
export const orderTells = (controller: BaseController<any>, id: OrderId | undefined, isDone: Change['isDone']) => async () => {
  const { result } = await readOrder(controller, id ?? null, quietly)
  return result !== null && isDone(result)
}

/** What a request is `about` that changes this order. */
export const ofOrder = (id: OrderId | undefined) => `order ${id}`

/** Changes an order, and answers whether that is done. */
export const changeOrder = (
  controller: BaseController<any>,
  id: OrderId,
  { path, params = { id }, asks, isDone }: Change,
): Promise<boolean> =>
  controller.submit(path, { asks, params: params ?? undefined, about: ofOrder(id), hasHappened: orderTells(controller, id, isDone) })
