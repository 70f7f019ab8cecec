import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { app } from '../../platform/app'
import { showScreen } from '../../platform/screens/screen'
import type { UpdateEvent } from '../../platform/updater'
import styles from './showUpdateProgress.module.css'

export interface Update {
  event: UpdateEvent | null
  readonly isDownloading: boolean
  /** True after the user has refused the storage permission: no more updates and notices until the next start or login. */
  wasPermissionRefused: boolean
  /** Called when the progress screen closes. */
  clearEvent: () => void
}

/**
 * Covers the whole app while a new version is downloaded, and after a failure. A forced update can't be closed: if it fails, the
 * user has to restart the app.
 */
export function showUpdateProgress(update: Update, isForced: boolean) {
  void showScreen<void>('正在更新', undefined, (close) => <UpdateProgress update={update} isForced={isForced} onEnd={close} />, {
    className: styles.cover,
    mayLeave: () => !isForced && !update.isDownloading,
  }).then(update.clearEvent)
}

interface UpdateProgressProps {
  update: Update
  isForced: boolean
  onEnd: () => void
}

const UpdateProgress = observer(function UpdateProgress({ update, isForced, onEnd }: UpdateProgressProps) {
  useEffect(() => when(() => update.event === null, onEnd), [update, onEnd])
  const percent = Number(update.event?.value)
  return (
    <div className={styles.card}>
      <img src="/icons/icon.svg" alt="" />
      {update.isDownloading ? (
        <div
          className={styles.track}
          role="progressbar"
          aria-label="正在下载新版本"
          aria-valuenow={percent}
          aria-valuemin={0}
          aria-valuemax={100}
        >
          <div className={styles.bar} style={{ width: `${percent}%` }} />
        </div>
      ) : (
        <>
          <p role="alert">未知错误，请重新打开app</p>
          <button type="button" className={styles.end} onClick={isForced ? () => app.exit(0) : onEnd}>
            {isForced ? '重新打开' : '关闭'}
          </button>
        </>
      )}
    </div>
  )
})
