import { pushNamed } from '../../../../core/pages/navigator'
import { showTextToast } from '../../../../core/pages/toast'

export function openGoods(goodsId: number | bigint | null) {
  if (goodsId === null) return showTextToast('商品信息有误')
  void pushNamed('/productDetail', { args: { goodsId } })
}

export function openShopOrder(orderSn: string | null) {
  if (!orderSn) return showTextToast('订单信息有误')
  void pushNamed('/shopOrderDetail', { args: { orderSn } })
}
