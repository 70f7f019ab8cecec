import type { GoodsListModel, OrderModel } from '../../../../records/shop'
import { CustomButton } from '../../../../ui/buttons/CustomButton'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../../ui/images/QLYNetworkImage'
import { Price } from '../../../../ui/Price'
import { hasNoPayment, shopOrderState, unpaid } from '../../../../ui/states/shopOrders'
import { openOrderInShop } from '../../cards/shop/openInShop'
import type { ShopItems } from './ShopItems'
import { showShopItems } from './showShopItems'
import styles from './showShopItems.module.css'

/** Lets the user send one of their orders into the chat. */
export const showOrderSheet = (shopItems: ShopItems) =>
  showShopItems('请选择订单', shopItems.orders, (order, close) => (
    <article className={styles.card}>
      <TapButton
        className={styles.lines}
        onTap={() => {
          if (order.orderSn) close()
          openOrderInShop(order.orderSn)
        }}
      >
        <OrderFacts {...order} />
      </TapButton>
      <CustomButton text="发送订单" kind="outline" className={styles.send} onTap={() => shopItems.sendOrder(order) && close()} />
    </article>
  ))

function OrderFacts({ orderSn, orderStatus, totalPrice, realPrice, items }: OrderModel) {
  const isPaid = !hasNoPayment(orderStatus)
  return (
    <>
      <span className={styles.head}>
        订单号：{orderSn}
        <span className={styles.state}>{shopOrderState(orderStatus)?.name}</span>
      </span>
      {items?.map((goods, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the items of an order never change
        <span key={index} className={styles.line}>
          <GoodsFacts {...goods} paid={isPaid ? realPrice : undefined} />
        </span>
      ))}
      {orderStatus === unpaid && (
        <span className={styles.due}>
          应付金额：
          <Price fen={totalPrice} />
        </span>
      )}
    </>
  )
}

const GoodsFacts = ({ pic, name, descript, skuCodeName, price, count, paid }: GoodsListModel & { paid?: number | null }) => (
  <>
    <QLYNetworkImage url={pic} width={120} height={120} borderRadius={6} />
    <span className={styles.facts}>
      <strong>{name}</strong>
      <span className={styles.faint}>{descript}</span>
      <span>{skuCodeName}</span>
      <span className={styles.ends}>
        <Price fen={price} />x{count}
      </span>
      {paid !== undefined && (
        <span className={styles.ends}>
          实付金额
          <Price fen={paid} />
        </span>
      )}
    </span>
  </>
)
