import type { GoodsModel } from '../../../../records/shop'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { OldPrice } from '../../../../ui/OldPrice'
import { Price } from '../../../../ui/Price'
import { openGoodsInShop } from '../../cards/shop/openInShop'
import { goodsIdOf, type ShopItems } from './ShopItems'
import { showShopItems } from './showShopItems'
import styles from './showShopItems.module.css'

/** Lets the user send goods of the shop into the chat. */
export const showGoodsSheet = (shopItems: ShopItems) =>
  showShopItems('请选择商品', shopItems.goods, (goods, close) => (
    <article className={styles.card}>
      <TapButton
        className={styles.line}
        onTap={() => {
          close()
          openGoodsInShop(goodsIdOf(goods))
        }}
      >
        <GoodsFacts {...goods} />
      </TapButton>
      <CustomButton text="发送商品" kind="outline" className={styles.send} onTap={() => shopItems.sendGoods(goods) && close()} />
    </article>
  ))

const GoodsFacts = ({ pic, name, descript, price, marketingPrice }: GoodsModel) => (
  <>
    <QLYNetworkImage url={pic} width={80} height={80} borderRadius={6} />
    <span className={styles.facts}>
      <strong>{name}</strong>
      <span className={styles.faint}>{descript}</span>
      <span className={styles.prices}>
        <Price fen={price} />
        <OldPrice fen={marketingPrice} price={price} />
      </span>
    </span>
  </>
)
