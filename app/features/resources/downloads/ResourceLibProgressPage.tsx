import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Virtualizer } from 'virtua'
import RetryIcon from '~icons/ph/arrow-clockwise'
import GiveUpIcon from '~icons/ph/x'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import type { FileInfoEntity } from '../../../records/files'
import type { ResourceDownloadRows } from '../../../records/resources'
import { safeName } from '../../../services/files/fileNames'
import { ResourceLibBatchDownLoad } from '../../../services/files/ResourceLibBatchDownLoad'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TapButton } from '../../../ui/buttons/TapButton'
import { CheckBox } from '../../../ui/fields/CheckBox'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { PullRefreshWidget, useScroller } from '../../../ui/lists/PullRefreshWidget'
import { removeDuplicates } from '../../../ui/lists/removeDuplicates'
import { Skeleton } from '../../../ui/lists/Skeleton'
import { TryAgain } from '../../../ui/lists/TryAgain'
import { FileAction, FileRow } from '../files/FileRow'
import { LibraryDownloads } from './LibraryDownloads'
import { ListItem } from './ListItem'
import { downloadNameOf, ResourceLibProgressController } from './ResourceLibProgressController'
import styles from './ResourceLibProgressPage.module.css'

/** Downloads from the library: those in progress, the interrupted and the finished ones. */
export const ResourceLibProgressPage = observer(function ResourceLibProgressPage() {
  const { records, refresh, chosen, deleteChosen, share } = useController(ResourceLibProgressController)
  return (
    <BasePage
      title="下载列表"
      bottom={
        chosen.size > 0 && (
          <>
            <CustomButton text="删除" kind="outline" onTap={deleteChosen} />
            <CustomButton text="分享" onTap={share} />
          </>
        )
      }
    >
      <PullRefreshWidget list={records} onRefresh={refresh}>
        <Rows />
        {records.rows.length === 0 && <EmptyList />}
      </PullRefreshWidget>
    </BasePage>
  )
})

/** A heading or a file. It is drawn only near the screen, because there may be a thousand downloads. */
interface Row {
  key: string
  draw: () => ReactNode
}

const Rows = observer(function Rows() {
  const { records, clearAll } = useController(ResourceLibProgressController)
  const { downloadFileList: activeDownloads, cutOffList: interruptedFiles, downloadManager } = ResourceLibBatchDownLoad
  const scroller = useScroller()
  const heading = (text: string, action?: Omit<HeadingProps, 'text'>): Row => ({
    key: text.replace(/\d/g, ''),
    draw: () => <Heading text={text} {...action} />,
  })
  const retryAll = { action: '全部重试', onTap: () => LibraryDownloads.retry() }
  const rows: Row[] = [
    ...(activeDownloads.length ? [heading(`下载中(${activeDownloads.length})`)] : []),
    ...activeDownloads.map((file) => ({
      key: `coming ${file.catalogue}`,
      draw: () => <ListItem file={file} task={downloadManager.find(file.storageUrl ?? '')} />,
    })),
    ...(interruptedFiles.length ? [heading(`未完成(${interruptedFiles.length})`, retryAll)] : []),
    ...interruptedFiles.map((file) => ({ key: `cut off ${file.catalogue}`, draw: () => <InterruptedRow file={file} /> })),
    heading(`已下载(${records.total ?? 0})`, { action: '清空全部', onTap: clearAll }),
    ...removeDuplicates(records.rows, ({ id }) => id ?? '').map((record) => ({
      key: `record ${record.id}`,
      draw: () => <RecordRow record={record} />,
    })),
  ]
  return (
    scroller && (
      <Virtualizer scrollRef={{ current: scroller }} data={rows}>
        {({ key, draw }) => <div key={key}>{draw()}</div>}
      </Virtualizer>
    )
  )
})

interface HeadingProps {
  text: string
  action?: string
  onTap?: () => unknown
}

const Heading = ({ text, action, onTap }: HeadingProps) => (
  <div className={styles.heading}>
    <h2>{text}</h2>
    {action && (
      <TapButton className={styles.action} onTap={onTap}>
        {action}
      </TapButton>
    )}
  </div>
)

function InterruptedRow({ file }: { file: FileInfoEntity }) {
  const name = safeName(file.resourceName)
  return (
    <FileRow name={name} facts={calculateSize(file.objectSize)}>
      <FileAction label="重新下载" name={name} icon={<RetryIcon />} onTap={() => LibraryDownloads.retry([file])} />
      <FileAction label="移除" name={name} icon={<GiveUpIcon />} onTap={() => LibraryDownloads.discard(file)} />
    </FileRow>
  )
}

const RecordRow = observer(function RecordRow({ record }: { record: ResourceDownloadRows }) {
  const { chosen, choose, openRecord } = useController(ResourceLibProgressController)
  const name = downloadNameOf(record)
  return (
    <FileRow name={name} facts={record.fileSize} onOpen={() => openRecord(record)}>
      <span className={styles.choice}>
        <CheckBox label={`选择${name}`} checked={chosen.has(record.id!)} onChange={(isChosen) => choose(record, isChosen)} />
      </span>
    </FileRow>
  )
})

const EmptyList = observer(function EmptyList() {
  const { records } = useController(ResourceLibProgressController)
  if (records.status === 'reloadFailed') return <TryAgain onTap={records.reload} reason={records.failure} />
  return records.isLoaded ? <NoDataWidget /> : <Skeleton />
})
