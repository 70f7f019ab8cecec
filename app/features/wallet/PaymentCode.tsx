import type { Picked } from '../../platform/pickers'
import { TapButton } from '../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './WithdrawalAccountView.module.css'

interface PaymentCodeProps {
  /** 微信 or 支付宝. */
  app: string
  picked: Picked | null
  /** The address of what the back end has. */
  bound: string | null | undefined
  onPick: () => unknown
}

const side = 287

/** The picture with which somebody is paid. */
export function PaymentCode({ app, picked, bound, onPick }: PaymentCodeProps) {
  const picture = picked?.path || bound
  return (
    <TapButton className={styles.code} onTap={onPick}>
      添加{app}收款码
      {picture ? (
        <QLYNetworkImage url={picture} width={side} height={side} fit="contain" alt={`${app}收款码`} />
      ) : (
        <span className={styles.none}>点击添加{app}收款码</span>
      )}
    </TapButton>
  )
}
