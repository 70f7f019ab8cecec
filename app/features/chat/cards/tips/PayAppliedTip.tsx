import { useController } from '../../../../core/pages/NavigatorView'
import type { PayApplicationTip } from '../../../../records/messageCards'
import { TapButton } from '../../../../ui/buttons/TapButton'
import { CardsController } from '../CardsController'
import styles from './tips.module.css'

/** A payment was asked for; that can be taken back. */
export function PayAppliedTip({ discountPrice, orderSn }: PayApplicationTip) {
  const { withdrawPay } = useController(CardsController)
  return (
    <p className={styles.tip}>
      已发起支付申请<strong>{discountPrice}</strong>元
      <TapButton className={styles.withdraw} onTap={() => withdrawPay(orderSn ?? '')}>
        撤回
      </TapButton>
    </p>
  )
}
