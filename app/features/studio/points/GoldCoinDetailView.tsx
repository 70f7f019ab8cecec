import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { timeText } from '../../../core/timeText'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabBar } from '../../../ui/tabs/TabBar'
import { changeFilters, GoldCoinDetailController } from './GoldCoinDetailController'
import styles from './GoldCoinDetailView.module.css'

export const GoldCoinDetailView = observer(function GoldCoinDetailView() {
  const { tabIndex, select, records } = useController(GoldCoinDetailController)
  return (
    <BasePage title="明细" top={<TabBar tabs={changeFilters} index={tabIndex} onChange={select} />}>
      <RefreshableList
        list={records}
        rowKey={({ id }) => id ?? ''}
        end={<NoDataLine />}
        row={({ changeRemark, changeValue, createTime }) => (
          <div className={styles.change}>
            <div>
              <strong>{changeRemark}</strong>
              <time>{timeText(createTime)}</time>
            </div>
            <b data-more={(changeValue ?? 0) > 0 || undefined}>{changeValue}</b>
          </div>
        )}
      />
    </BasePage>
  )
})
