import type { MallGoodsElem } from '../../../../records/messageCards'
import { openGoodsInShop } from './openInShop'
import { ShopCard } from './ShopCard'

export const GoodsMessageCard = ({ goodsId, goodsImg, goodsName, goodsDesc, goodsPrice }: MallGoodsElem) => (
  <ShopCard picture={goodsImg} name={goodsName} about={goodsDesc} price={goodsPrice} onTap={() => openGoodsInShop(goodsId)} />
)
