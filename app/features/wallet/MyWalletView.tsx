import { observer } from 'mobx-react-lite'
import { timeText } from '../../core/helpers/timeText'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { decimalText } from '../../records/mapping'
import { CustomButton } from '../../ui/buttons/CustomButton'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { TryAgainLine } from '../../ui/lists/TryAgainLine'
import { TabPages } from '../../ui/tabs/TabPages'
import { MyWalletController } from './MyWalletController'
import styles from './MyWalletView.module.css'

export const MyWalletView = observer(function MyWalletView() {
  const { info, balance, incomes, withdrawals, records, refresh, withdraw } = useController(MyWalletController)
  return (
    <BasePage
      title="我的钱包"
      top={
        <div className={styles.balance}>
          <span>
            账户余额
            <strong>{balance}</strong>
            <TryAgainLine source={info} />
          </span>
          <CustomButton text="立即提现" kind="outline" style={{ flex: 'none', width: 104, height: 36 }} onTap={withdraw} />
        </div>
      }
    >
      <TabPages
        tabs={['收益记录', '提现记录']}
        index={records.tab}
        onChange={records.selectTab}
        page={(tab) =>
          tab === 0 ? (
            <RefreshableList
              list={incomes}
              onRefresh={refresh}
              row={({ typeText, createTime, money }) => <Movement title={typeText} time={createTime} amount={money} />}
              divided
            />
          ) : (
            <RefreshableList
              list={withdrawals}
              onRefresh={refresh}
              row={({ statusText, createTime, withdrawAmount: amount }) => (
                <Movement title={statusText} time={createTime} amount={amount && decimalText(amount)} />
              )}
              divided
            />
          )
        }
      />
    </BasePage>
  )
})

interface MovementProps {
  title: string | null
  time: string | null
  amount: string | number | null
}

const Movement = ({ title, time, amount }: MovementProps) => (
  <div className={styles.movement}>
    <span>
      <strong>{title}</strong>
      {timeText(time)}
    </span>
    <span className={styles.amount}>+{amount}</span>
  </div>
)
