import { observer } from 'mobx-react-lite'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { showSheet } from '../../../ui/sheets/showSheet'
import { buildTimeSelectItem } from '../../customers/dates/buildTimeSelectItem'
import type { ExternalTaskController } from './ExternalTaskController'
import styles from './showDateRangeSheet.module.css'

/** Asks from when until when visits are shown. What is chosen stays, also when the user leaves without "确定". */
export function showDateRangeSheet(controller: ExternalTaskController) {
  showSheet((close) => <DateRange controller={controller} onLeave={close} />, { label: '按时间筛选' })
}

const DateRange = observer(function DateRange({ controller, onLeave }: { controller: ExternalTaskController; onLeave: () => void }) {
  const { dates, search, reset } = controller
  const leaveAnd = (read: () => Promise<void>) => () => {
    onLeave()
    void read()
  }
  return (
    <div className={styles.sheet}>
      <div className={styles.range}>
        {buildTimeSelectItem('开始时间', dates, 'startTime')}
        ---
        {buildTimeSelectItem('结束时间', dates, 'endTime')}
      </div>
      <div className={styles.buttons}>
        <CustomButton text="重置" kind="outline" style={{ flex: 'none', width: 130 }} onTap={leaveAnd(reset)} />
        <CustomButton text="确定" onTap={leaveAnd(search)} />
      </div>
    </div>
  )
})
