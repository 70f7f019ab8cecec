import type { CreateShopOrderEntity, GoodsListModel } from '../../../records/shop'

type Id = number | bigint | null

/**
 * What to price or to order: either rows of the cart, or one product with its quantity. These are the parameters of the price
 * request. The request that places the order uses other names for them.
 */
export interface OrderRequest {
  cartIds: Id[] | null
  goodsId: Id
  skuId: Id
  count: number | null
}

/** Arguments of the page "/confirmOrder": either rows of the cart or one product, with the back end's price. */
export type ConfirmOrderArguments = { price: CreateShopOrderEntity } & ({ cartRows: GoodsListModel[] } | { product: GoodsListModel })

/** Arguments of the page "/productDetail". */
export interface ProductDetailArguments {
  goodsId: number | bigint
}

/** Arguments of the page "/productList". */
export interface ProductListArguments {
  id: number | bigint
  name: string
}

/** Arguments of the page "/specialDetail". */
export interface SpecialDetailArguments {
  topicId: string
}

/** Arguments of the page "/orderList". `tab` is the index of the tab to show first, 0 to 4. */
export interface OrderListArguments {
  tab?: number
}

/** Arguments of the page "/shopOrderDetail". */
export interface OrderDetailArguments {
  orderSn: string
}
