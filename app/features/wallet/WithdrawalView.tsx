import { observer } from 'mobx-react-lite'
import AlipayIcon from '~icons/ph/wallet-fill'
import WechatIcon from '~icons/ph/wechat-logo-fill'
import { percent } from '../../core/helpers/money'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { pushNamed } from '../../core/pages/navigator'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { bind } from '../../ui/fields/bind'
import { FieldFrame } from '../../ui/fields/FieldFrame'
import { Input } from '../../ui/fields/Input'
import { TryAgainLine } from '../../ui/lists/TryAgainLine'
import { ReceivingAccount } from './ReceivingAccount'
import { WithdrawalController, withdrawTypes } from './WithdrawalController'
import styles from './WithdrawalView.module.css'

const types = [
  { type: withdrawTypes.wechat, name: '微信', Icon: WechatIcon },
  { type: withdrawTypes.alipay, name: '支付宝', Icon: AlipayIcon },
]

const placeholder = '--'

export const WithdrawalView = observer(function WithdrawalView() {
  const controller = useController(WithdrawalController)
  const { balance, withdrawType, openAccount } = controller
  const info = controller.info.value
  return (
    <BasePage title="提现" bottom={<CustomButton text="立即提现" onTap={controller.withdraw} />}>
      <div className={styles.page}>
        <section className={styles.card}>
          <h2>可提现金额</h2>
          <p className={styles.balance}>¥{balance ?? placeholder}</p>
          <TryAgainLine source={controller.info} />
        </section>
        <section className={styles.card}>
          <h2>提现金额</h2>
          <FieldFrame className={styles.amount}>
            ¥
            <Input {...bind(controller, 'amount')} hintText="请输入提现金额" keyboardType="number" />
            <button type="button" onClick={controller.withdrawAll}>
              全部提现
            </button>
          </FieldFrame>
          <p className={styles.fee}>
            服务费{info ? percent(info.serviceChargeRatio) : placeholder}，最低提现{info?.withdrawMinAmount ?? placeholder}元，最高提现
            {info?.withdrawMaxAmount ?? placeholder}元
          </p>
        </section>
        <section className={styles.card}>
          <h2>提现方式</h2>
          <div className={styles.types}>
            {types.map(({ type, name, Icon }) => (
              <button
                key={type}
                type="button"
                aria-pressed={type === withdrawType}
                onClick={() => {
                  controller.withdrawType = type
                }}
              >
                <Icon />
                {name}
              </button>
            ))}
          </div>
        </section>
        <ReceivingAccount info={info} withdrawType={withdrawType} onOpen={() => openAccount(withdrawType)} />
        <nav className={styles.links}>
          <button type="button" onClick={() => openAccount(withdrawTypes.alipay)}>
            提现账户
          </button>
          <button type="button" onClick={() => openAccount(withdrawTypes.wechat)}>
            微信收款码
          </button>
          <button type="button" onClick={() => void pushNamed('/withdrawalRecords')}>
            提现记录
          </button>
        </nav>
        <p className={styles.when}>提现预计1-3个工作日内到账</p>
      </div>
    </BasePage>
  )
})
