import { observer } from 'mobx-react-lite'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { ServiceRecordsRecords } from '../../../records/digitalHumanAccount'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { TabPages } from '../../../ui/tabs/TabPages'
import { ServiceDetailController, tabLabels } from './ServiceDetailController'
import styles from './ServiceDetailView.module.css'

const pointsAssetType = 1

/** A use of a service, with its cost. */
function RecordCard({ record }: { record: ServiceRecordsRecords }) {
  const facts = {
    服务名称: record.serviceShowName,
    流水号: record.recordNo,
    使用资产类型: record.useAssetType === pointsAssetType ? '点数' : '额度',
    创建时间: timeText(record.createTime),
    备注: record.changeRemark,
  }
  return (
    <article className={styles.card}>
      <header>
        <h2>{record.serviceTypeName}</h2>
        <span className={styles.change} data-more={(record.changeValue ?? 0) > 0 || undefined}>
          <b>{record.changeValue}</b>
          {record.useAssetTypeName}
        </span>
      </header>
      <dl>
        {Object.entries(facts).map(([name, value]) => (
          <div key={name}>
            <dt>{name}：</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </article>
  )
}

export const ServiceDetailView = observer(function ServiceDetailView() {
  const { records } = useController(ServiceDetailController)
  return (
    <BasePage title="服务明细">
      <TabPages
        scrolls
        tabs={tabLabels}
        index={records.tab}
        onChange={records.selectTab}
        page={(tab) => (
          <RefreshableList
            list={records.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(record) => <RecordCard record={record} />}
            end={<NoDataLine />}
          />
        )}
      />
    </BasePage>
  )
})
