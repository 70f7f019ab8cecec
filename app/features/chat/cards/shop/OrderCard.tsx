import type { MallOrderElem } from '../../../../records/messageCards'
import { openShopOrder } from './openInShop'
import { ShopCard } from './ShopCard'

export const OrderCard = ({ orderSn, goodsImg, goodsName, orderAmount }: MallOrderElem) => (
  <ShopCard picture={goodsImg} name={goodsName} about={orderSn} isWhole price={orderAmount} onTap={() => openShopOrder(orderSn)} />
)
