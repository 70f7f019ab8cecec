import { observer } from 'mobx-react-lite'
import TitleIcon from '~icons/ph/clipboard-text-fill'
import InProductionIcon from '~icons/ph/hourglass-medium-fill'
import DeliveredIcon from '~icons/ph/seal-check-fill'
import { timeText } from '../../../core/helpers/timeText'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { WordOrderDetailEntity } from '../../../records/workOrders'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { bind } from '../../../ui/fields/bind'
import { DataPlaceholder } from '../../../ui/lists/DataPlaceholder'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { DeliveredFileRow } from './DeliveredFileRow'
import { showSendMail } from './showSendMail'
import { isInProduction } from './statusFilters'
import { WordOrderDetailController } from './WordOrderDetailController'
import styles from './WordOrderDetailPage.module.css'

/** A work order, and the files that it delivers. */
export const WordOrderDetailPage = observer(function WordOrderDetailPage() {
  const controller = useController(WordOrderDetailController)
  const { id, detail, files, sendMail } = controller
  const hasFiles = Boolean(files?.all.length)
  const buttons = (
    <>
      <CustomButton text="下载全部文件" kind="outline" onTap={files?.downloadAll} />
      <CustomButton text="发送文件至邮箱" onTap={() => showSendMail(bind(controller, 'email'), sendMail)} />
    </>
  )
  return (
    <BasePage title="工单详情" bottom={hasFiles && buttons}>
      {id === null && <NoDataWidget />}
      {id !== null && !detail.value && <DataPlaceholder source={detail} />}
      {detail.value && <WordOrderFacts detail={detail.value} />}
      {hasFiles && (
        <section className={styles.section}>
          <SectionTitle title="交付文件" />
          {files!.all.map((file) => (
            <DeliveredFileRow key={file.info.catalogue} file={file} onDownload={() => files!.download([file])} />
          ))}
        </section>
      )}
    </BasePage>
  )
})

function WordOrderFacts({ detail }: { detail: WordOrderDetailEntity }) {
  const { statusStr, serverTypeStr, createTime, predictFinishTime, finishTime } = detail
  const inProduction = isInProduction(detail)
  return (
    <>
      <section className={styles.head} data-delivered={!inProduction || undefined}>
        <strong>{statusStr}</strong>
        {inProduction ? `预计完成时间：${timeText(predictFinishTime)}` : `完成时间：${timeText(finishTime)}`}
        {inProduction ? <InProductionIcon /> : <DeliveredIcon />}
      </section>
      <section className={styles.section}>
        <SectionTitle title="工单信息" />
        <dl className={styles.facts}>
          <dt>工单类型</dt>
          <dd>{serverTypeStr}</dd>
          <dt>创建时间</dt>
          <dd>{timeText(createTime)}</dd>
          {!inProduction && (
            <>
              <dt>完成时间</dt>
              <dd>{timeText(finishTime)}</dd>
            </>
          )}
        </dl>
      </section>
    </>
  )
}

const SectionTitle = ({ title }: { title: string }) => (
  <h2 className={styles.title}>
    <TitleIcon />
    {title}
  </h2>
)
