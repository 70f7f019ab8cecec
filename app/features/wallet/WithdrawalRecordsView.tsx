import { observer } from 'mobx-react-lite'
import { timeText } from '../../core/helpers/timeText'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { decimalText } from '../../records/mapping'
import type { WithdrawalRecordsRecords } from '../../records/wallet'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { defineStates } from '../../ui/states/defineStates'
import { StateTag } from '../../ui/states/StateTag'
import { WithdrawalRecordsController } from './WithdrawalRecordsController'
import styles from './WithdrawalRecordsView.module.css'

const withdrawalStates = defineStates({
  0: { name: '提现中', tone: 'warning' },
  [-1]: { name: '提现失败', tone: 'failed' },
})
const paidState = { name: '提现成功', tone: 'done' as const }

export const WithdrawalRecordsView = observer(function WithdrawalRecordsView() {
  const { withdrawals } = useController(WithdrawalRecordsController)
  return (
    <BasePage title="提现记录">
      <RefreshableList list={withdrawals} row={(withdrawal) => <Withdrawal {...withdrawal} />} />
    </BasePage>
  )
})

const Withdrawal = ({ withdrawStatus, statusText, createTime, withdrawAmount }: WithdrawalRecordsRecords) => (
  <div className={styles.card}>
    <span className={styles.state}>
      <StateTag state={withdrawalStates.of(withdrawStatus) ?? paidState} />
    </span>
    <strong>{statusText}</strong>
    <span>发起时间 {timeText(createTime)}</span>
    <span className={styles.amount}>¥{withdrawAmount === null ? '' : decimalText(withdrawAmount)}</span>
  </div>
)
