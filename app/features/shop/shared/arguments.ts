import type { CreateShopOrderEntity, GoodsListModel } from '../../../records/shop'

type Id = number | bigint | null

/** What is to be priced or ordered: rows of the cart, or so many of some goods. */
export interface Wanted {
  cartIds: Id[] | null
  goodsId: Id
  skuId: Id
  count: number | null
}

/** "/confirmOrder": rows of the cart, each with its own id, or goods that are bought at once; and the back end's price. */
export type ConfirmOrderArguments = { price: CreateShopOrderEntity } & ({ cartRows: GoodsListModel[] } | { product: GoodsListModel })

/** "/productDetail" */
export interface ProductDetailArguments {
  goodsId: number | bigint
}

/** "/productList" */
export interface ProductListArguments {
  id: number | bigint
  name: string
}

/** "/specialDetail" */
export interface SpecialDetailArguments {
  topicId: string
}

/** "/orderList": the tab that it opens on, 0 to 4. */
export interface OrderListArguments {
  tab?: number
}

/** "/shopOrderDetail" */
export interface OrderDetailArguments {
  orderSn: string
}
