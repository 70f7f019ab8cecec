import { observer } from 'mobx-react-lite'
import type { OrderModel } from '../../../records/shop'
import { awaitedPayments } from '../../../services/payments/AwaitedPayments'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { PayButton } from '../../../ui/payments/PayButton'
import { showActionSheet } from '../../../ui/sheets/showActionSheet'
import { cancelled, type ShopOrderAction, shopOrderState } from '../../../ui/states/shopOrders'
import type { OrderActions } from './OrderActions'
import styles from './OrderButtons.module.css'

const actionNames: Record<ShopOrderAction, string> = {
  cancel: '取消订单',
  changeAddress: '修改地址',
  pay: '继续支付',
  confirm: '确认收货',
  buyAgain: '再来一单',
}
const outlinedActions: ShopOrderAction[] = ['cancel', 'changeAddress']

interface OrderButtonsProps {
  order: OrderModel
  actions: OrderActions
  /** Moves the button to cancel the order into a menu "更多", to save space. */
  isShort?: boolean
}

/** Buttons for the actions that the order's status allows. */
export const OrderButtons = observer(function OrderButtons({ order, actions, isShort }: OrderButtonsProps) {
  const { orderStatus, orderSn } = order
  const allowedActions: readonly ShopOrderAction[] = shopOrderState(orderStatus).can ?? []
  const isAwaited = awaitedPayments.find('shop', orderSn ?? '') !== undefined
  const showMore = async () => {
    const action = await showActionSheet({ cancel: actionNames.cancel }, { label: '更多', isDangerous: true })
    if (action) await actions.do(action, order)
  }
  return (
    <div className={styles.buttons}>
      {(Object.keys(actionNames) as ShopOrderAction[])
        .filter((action) => allowedActions.includes(action))
        .map((action) => {
          if (action === 'cancel' && isShort) return <CustomButton key={action} text="更多" kind="plain" onTap={showMore} />
          if (action === 'pay')
            return <PayButton key={action} text={actionNames.pay} isAwaited={isAwaited} onTap={() => actions.do('pay', order)} />
          return (
            <CustomButton
              key={action}
              text={action === 'buyAgain' && orderStatus === cancelled ? '再次购买' : actionNames[action]}
              kind={outlinedActions.includes(action) ? 'outline' : 'primary'}
              onTap={() => actions.do(action, order)}
            />
          )
        })}
    </div>
  )
})
