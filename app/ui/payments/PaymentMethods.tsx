import type { ReactNode } from 'react'
import ChosenIcon from '~icons/ph/check-circle-fill'
import OpenIcon from '~icons/ph/circle'
import OtherIcon from '~icons/ph/credit-card'
import WechatIcon from '~icons/ph/wechat-logo'
import type { CreateOrderPaymentTypeResVoList } from '../../records/orders'
import { paymentApps } from '../../services/payments/Payment'
import { RowCard } from '../forms/RowCard'
import styles from './PaymentMethods.module.css'

type Method = CreateOrderPaymentTypeResVoList

const icons: Record<number, ReactNode> = {
  [paymentApps.wechat]: <WechatIcon color="#07a35a" />,
  [paymentApps.alipay]: <span className={styles.alipay}>支</span>,
}

interface PaymentMethodsProps {
  methods: readonly Method[]
  chosen: Method | null
  onChoose: (method: Method) => void
  title?: string
}

/** Radio buttons for the payment methods that are available for an order. */
export function PaymentMethods({ methods, chosen, onChoose, title = '支付方式' }: PaymentMethodsProps) {
  const availableMethods = methods.filter(({ enable }) => enable)
  return (
    <RowCard title={title}>
      <div role="radiogroup" aria-label={title}>
        {availableMethods.map((method) => {
          const isChosen = method.value === chosen?.value
          return (
            // biome-ignore lint/a11y/useSemanticElements: the whole row is the button
            <button
              key={method.value}
              type="button"
              role="radio"
              aria-checked={isChosen}
              className={styles.method}
              onClick={() => onChoose(method)}
            >
              {icons[method.value ?? 0] ?? <OtherIcon />}
              {method.name}
              {isChosen ? <ChosenIcon /> : <OpenIcon />}
            </button>
          )
        })}
      </div>
    </RowCard>
  )
}
