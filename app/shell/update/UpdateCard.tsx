import RocketIcon from '~icons/ph/rocket-launch-fill'
import type { VersionUpdateEntity } from '../../records/configuration'
import styles from './UpdateCard.module.css'

interface UpdateCardProps {
  version: VersionUpdateEntity
  /** The user can't continue without the update. */
  isForced: boolean
  onCancel: () => void
  onUpdate: () => void
  onMarket: () => void
}

export function UpdateCard({ version, isForced, onCancel, onUpdate, onMarket }: UpdateCardProps) {
  return (
    <>
      <header className={styles.head}>
        <div>
          <h2>发现新版本</h2>
          <span className={styles.version}>V{version.versionsName}</span>
        </div>
        <RocketIcon />
      </header>
      <ul className={styles.changes}>
        {version.versionDesc?.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
      <footer className={styles.buttons}>
        {version.url && (
          <button type="button" className={styles.update} onClick={onUpdate}>
            立即升级
          </button>
        )}
        {version.isSkipAppMarket && (
          <button type="button" className={styles.market} onClick={onMarket}>
            去应用市场
          </button>
        )}
        {!isForced && (
          <button type="button" className={styles.cancel} onClick={onCancel}>
            取消
          </button>
        )}
      </footer>
    </>
  )
}
