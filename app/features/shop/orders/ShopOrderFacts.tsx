import type { ReactNode } from 'react'
import { timeText } from '../../../core/helpers/timeText'
import type { OrderDetailModel } from '../../../records/shop'
import { TapButton } from '../../../ui/buttons/TapButton'
import { CardRow, RowCard, RowCards } from '../../../ui/forms/RowCard'
import { Price } from '../../../ui/Price'
import { StateTag } from '../../../ui/states/StateTag'
import { hasNoPayment, isShipped, shopOrderState } from '../../../ui/states/shopOrders'
import { Freight } from '../shared/Freight'
import { GoodsLine } from '../shared/GoodsLine'
import type { OrderDetailController } from './OrderDetailController'
import styles from './ShopOrderFacts.module.css'

interface ShopOrderFactsProps {
  order: OrderDetailModel
  controller: OrderDetailController
}

const buildRow = (title: string, value: ReactNode) => <CardRow title={title} subWidget={value} height={42} />

export function ShopOrderFacts({ order, controller: { copy, openGoods } }: ShopOrderFactsProps) {
  const { orderStatus, orderSn, shippingSn, shippingAmount, couponPrice } = order
  const buildCopyButton = (text: string | null) => (
    <TapButton className={styles.copied} aria-label={`复制${text ?? ''}`} onTap={() => copy(text)}>
      <span>{text}</span>
      复制
    </TapButton>
  )
  return (
    <RowCards>
      <RowCard>
        {buildRow('订单状态', <StateTag state={shopOrderState(orderStatus)} />)}
        {buildRow('订单号：', buildCopyButton(orderSn))}
        {buildRow('下单时间：', timeText(order.createTime))}
      </RowCard>
      <RowCard>
        {buildRow('收货人：', order.consignee)}
        {buildRow('联系电话：', order.mobile)}
        {buildRow('收货地址：', order.consigneeAddress)}
        {order.message && buildRow('留言：', order.message)}
      </RowCard>
      <RowCard>
        {order.items?.map((goods) => (
          <TapButton key={String(goods.id)} className={styles.goods} onTap={() => openGoods(goods)}>
            <GoodsLine goods={{ ...goods, marketingPrice: null }}>x{goods.count ?? 1}</GoodsLine>
          </TapButton>
        ))}
      </RowCard>
      <RowCard>
        {buildRow('商品总额', <Price fen={order.totalPrice} />)}
        {buildRow('运费', <Freight fen={shippingAmount} />)}
        {buildRow('优惠券', <Price fen={couponPrice && -couponPrice} />)}
        {buildRow(hasNoPayment(orderStatus) ? '应付款' : '实付款', <Price fen={order.realPrice} className={styles.paid} />)}
      </RowCard>
      {isShipped(orderStatus) && (
        <RowCard>
          {buildRow('快递单号：', buildCopyButton(shippingSn))}
          {buildRow('快递公司：', order.shippingExpress)}
          {buildRow('出库时间：', timeText(order.shippingTime))}
        </RowCard>
      )}
    </RowCards>
  )
}
