import { useController } from '../../../../core/pages/NavigatorView'
import { type Message, systemAccount } from '../../../../platform/chat'
import type { PayApplicationTip } from '../../../../records/messageCards'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { CardsController } from '../CardsController'
import styles from './tips.module.css'

/** Reports that a payment was requested. The request can be withdrawn if the message is from the user or the company. */
export function PayApplicationTipView({ discountPrice, orderSn, message }: PayApplicationTip & { message: Message }) {
  const { withdrawPay } = useController(CardsController)
  return (
    <p className={styles.tip}>
      已发起支付申请<strong>{discountPrice}</strong>元
      {(message.isSelf || message.sender === systemAccount) && (
        <TapButton className={styles.withdraw} onTap={() => withdrawPay(orderSn ?? '')}>
          撤回
        </TapButton>
      )}
    </p>
  )
}
