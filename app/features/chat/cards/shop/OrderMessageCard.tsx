import type { MallOrderElem } from '../../../../records/messageCards'
import { openOrderInShop } from './openInShop'
import { ShopCard } from './ShopCard'

export const OrderMessageCard = ({ orderSn, goodsImg, goodsName, orderAmount }: MallOrderElem) => (
  <ShopCard picture={goodsImg} name={goodsName} about={orderSn} isWhole price={orderAmount} onTap={() => openOrderInShop(orderSn)} />
)
