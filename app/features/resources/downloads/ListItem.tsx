import { useSyncExternalStore } from 'react'
import { calculateSize } from '../../../core/helpers/ToolsUtil'
import type { DownloadTask } from '../../../platform/downloads'
import type { FileInfoEntity } from '../../../records/files'
import { safeName } from '../../../services/files/fileNames'
import { FileRow } from '../files/FileRow'
import styles from './ListItem.module.css'

const subscribeToNothing = () => () => {}

interface ListItemProps {
  file: FileInfoEntity
  task: DownloadTask | null
}

/** A download in progress. */
export function ListItem({ file, task }: ListItemProps) {
  const percent = useSyncExternalStore(task?.onChange ?? subscribeToNothing, () => Math.floor((task?.progress ?? 0) * 100))
  const status = useSyncExternalStore(task?.onChange ?? subscribeToNothing, () => task?.status)
  const name = file.resourceName ? safeName(file.resourceName) : ''
  const isUnderWay = status === 'queued' || status === 'downloading' || status === 'paused'
  return (
    <div className={styles.item}>
      <FileRow
        name={name}
        facts={
          <>
            <span>{calculateSize(file.objectSize)}</span>
            {isUnderWay && <span>{status === 'queued' ? '等待下载' : `${percent}%`}</span>}
          </>
        }
      />
      {isUnderWay && (
        <progress className={styles.progress} aria-label={`${name}的下载进度`} data-status={status} max={100} value={percent} />
      )}
    </div>
  )
}
