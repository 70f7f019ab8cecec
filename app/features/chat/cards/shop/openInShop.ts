import { navigator, type PageName, pushNamed } from '../../../../core/pages/navigator'
import { showTextToast } from '../../../../core/pages/toast'

/** Opens a page of the shop, and the shop's start page below it, so that going back leads into the shop. */
function openInShop(page: PageName, args: object) {
  if (!navigator.openRouteNames.includes('/shopIndex')) void pushNamed('/shopIndex')
  void pushNamed(page, { args })
}

export const openGoodsInShop = (goodsId: number | bigint | null) =>
  goodsId === null ? showTextToast('商品信息有误') : openInShop('/productDetail', { goodsId })

export const openOrderInShop = (orderSn: string | null) =>
  orderSn ? openInShop('/shopOrderDetail', { orderSn }) : showTextToast('订单信息有误')
