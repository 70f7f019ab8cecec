import { observer } from 'mobx-react-lite'
import ArrowIcon from '~icons/ph/caret-right'
import type { WithdrawInfoEntity } from '../../records/wallet'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './ReceivingAccount.module.css'
import { withdrawTypes } from './WithdrawalController'

interface ReceivingAccountProps {
  info: WithdrawInfoEntity | null
  withdrawType: number
  onOpen: () => unknown
}

/** The account that receives the money. A tap opens the page to set or change it. */
export const ReceivingAccount = observer(function ReceivingAccount({ info, withdrawType, onOpen }: ReceivingAccountProps) {
  const isWechat = withdrawType === withdrawTypes.wechat
  const code = info?.wechatPaymentCodeUrl
  const [title, action] = isWechat
    ? ['微信收款码', code ? '修改收款码' : '绑定收款码']
    : ['支付宝账户', info?.alipayName ? '修改账号' : '立即绑定']
  return (
    <button type="button" className={styles.card} onClick={onOpen}>
      <span className={styles.row}>
        <strong>{title}</strong>
        <span className={styles.action}>
          {info && action}
          <ArrowIcon />
        </span>
      </span>
      {isWechat && code && <QLYNetworkImage url={code} width={72} height={72} fit="fill" alt="微信收款码" />}
      {!isWechat && info?.alipayName && (
        <>
          <span className={styles.row}>
            到账支付宝<span>{info.alipayAccount}</span>
          </span>
          <span className={styles.row}>
            真实姓名<span>{info.alipayName}</span>
          </span>
        </>
      )}
    </button>
  )
})
