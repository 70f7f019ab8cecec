import type { OrderModel } from '../../../records/shop'
import { Price } from '../../../ui/Price'
import { StateTag } from '../../../ui/states/StateTag'
import { cancelled, shopOrderState, unpaid } from '../../../ui/states/shopOrders'
import { Freight } from '../shared/Freight'
import { GoodsLine } from '../shared/GoodsLine'
import type { OrderActions } from './OrderActions'
import { OrderButtons } from './OrderButtons'
import styles from './ShopOrderCard.module.css'

interface ShopOrderCardProps {
  order: OrderModel
  actions: OrderActions
  onOpen: (order: OrderModel) => void
}

/** An order in the list. A tap opens the order, except on the buttons. */
export function ShopOrderCard({ order, actions, onOpen }: ShopOrderCardProps) {
  const { orderSn, orderStatus, items, shippingAmount, realPrice } = order
  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} aria-label={`订单${orderSn ?? ''}`} onClick={() => onOpen(order)} />
      <header className={styles.ends}>
        订单号：{orderSn}
        <StateTag state={shopOrderState(orderStatus)} />
      </header>
      {items?.map((goods) => (
        <GoodsLine key={String(goods.id)} goods={{ ...goods, marketingPrice: null }}>
          x{goods.count}
        </GoodsLine>
      ))}
      {orderStatus !== cancelled && (
        <>
          <div className={styles.ends}>
            运费：
            <span>
              <Freight fen={shippingAmount} />
            </span>
          </div>
          <div className={styles.ends}>
            {orderStatus === unpaid ? '应付金额：' : '实付金额'}
            <Price fen={realPrice} className={styles.amount} />
          </div>
        </>
      )}
      <OrderButtons order={order} actions={actions} isShort />
    </article>
  )
}
