import { showErrorToast } from '../../../core/pages/toast'
import type { ShopCategoryEntity } from '../../../records/shop'
import type { ProductDetailArguments, ProductListArguments } from './arguments'
import { MallRoutes } from './MallRoutes'

export function openGoods(goodsId: number | bigint | null, errorText = '商品信息有误') {
  if (goodsId === null) return void showErrorToast(errorText)
  void MallRoutes.pushTo('/productDetail', { goodsId } satisfies ProductDetailArguments)
}

export function openGoodsCategory({ id, name }: ShopCategoryEntity) {
  if (id !== null) void MallRoutes.pushTo('/productList', { id, name: name ?? '' } satisfies ProductListArguments)
}
