import { type BaseController, type ChangeOptions, quietly } from '../../../core/BaseController'
import { OrderDetailBillEntity } from '../../../records/marketOrders'

export type OrderId = OrderDetailBillEntity['id']
type Options = Parameters<BaseController['getRequest']>[2]

export const readMarketOrder = (controller: BaseController<any>, id: OrderId, options: Options = {}) =>
  controller.getRequest(OrderDetailBillEntity, '/appapi/lawMarketOrder/detail', { params: { id }, ...options })

interface Change extends Pick<ChangeOptions, 'confirm'> {
  path: string
  /** The request's parameters. Default: the order's id. With null, the request has none. */
  params?: object | null
  /** Whether the order shows that the change was made. */
  isDone: (order: OrderDetailBillEntity) => boolean
}

/** Returns a function for `hasHappened`, which reads the order to find out whether the change was made. */
export const createOrderCheck = (controller: BaseController<any>, id: OrderId | undefined, isDone: Change['isDone']) => async () => {
  const { result } = await readMarketOrder(controller, id ?? null, quietly)
  return result !== null && isDone(result)
}

/** For the request option `subject`, which names what a request changes. */
export const orderSubject = (id: OrderId | undefined) => `order ${id}`

/** Changes an order. Resolves to whether that succeeded. */
export const changeOrder = (
  controller: BaseController<any>,
  id: OrderId,
  { path, params = { id }, confirm, isDone }: Change,
): Promise<boolean> =>
  controller.submit(path, {
    confirm,
    params: params ?? undefined,
    subject: orderSubject(id),
    hasHappened: createOrderCheck(controller, id, isDone),
  })
