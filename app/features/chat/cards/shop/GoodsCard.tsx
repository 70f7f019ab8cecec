import type { MallGoodsElem } from '../../../../records/messageCards'
import { openGoods } from './openInShop'
import { ShopCard } from './ShopCard'

export const GoodsCard = ({ goodsId, goodsImg, goodsName, goodsDesc, goodsPrice }: MallGoodsElem) => (
  <ShopCard picture={goodsImg} name={goodsName} about={goodsDesc} price={goodsPrice} onTap={() => openGoods(goodsId)} />
)
