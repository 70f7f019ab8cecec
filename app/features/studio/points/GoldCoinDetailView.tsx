import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { GoldCoinDetailRecords } from '../../../records/digitalHumanAccount'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { changeFilters, GoldCoinDetailController } from './GoldCoinDetailController'
import styles from './GoldCoinDetailView.module.css'

const PointsChange = ({ changeRemark, changeValue, createTime }: GoldCoinDetailRecords) => (
  <div className={styles.change}>
    <div>
      <strong>{changeRemark}</strong>
      <time>{timeText(createTime)}</time>
    </div>
    <b data-more={(changeValue ?? 0) > 0 || undefined}>{changeValue}</b>
  </div>
)

export const GoldCoinDetailView = observer(function GoldCoinDetailView() {
  const { records } = useController(GoldCoinDetailController)
  return (
    <BasePage title="明细">
      <TabPages
        tabs={changeFilters}
        index={records.tab}
        onChange={records.selectTab}
        page={(tab) => (
          <RefreshableList
            list={records.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(change) => <PointsChange {...change} />}
            end={<NoDataLine />}
          />
        )}
      />
    </BasePage>
  )
})
