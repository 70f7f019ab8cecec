import { observer } from 'mobx-react-lite'
import styles from './UpdateProgress.module.css'
import type { VersionUpdate } from './VersionUpdate'

/** Lies over the app while a new version is on its way, and when it did not arrive. */
export const UpdateProgress = observer(function UpdateProgress({ update: { event, isDownloading } }: { update: VersionUpdate }) {
  if (!event || event.status === 'permissionNotGranted') return null
  const percent = Number(event.value)
  return (
    <div className={styles.cover}>
      <div className={styles.card}>
        <img src="/icons/icon.svg" alt="" />
        {isDownloading ? (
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
          <p role="alert">未知错误，请重新打开app</p>
        )}
      </div>
    </div>
  )
})
