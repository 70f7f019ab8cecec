import { observer } from 'mobx-react-lite'
import MegaphoneIcon from '~icons/ph/megaphone-simple-fill'
import WarningIcon from '~icons/ph/warning-circle-fill'
import CloseIcon from '~icons/ph/x'
import type { ChatController } from './ChatController'
import styles from './TopStrips.module.css'

/** Notices above the messages: the announcement, the contract reminder and a warning. */
export const TopStrips = observer(function TopStrips({ controller }: { controller: ChatController }) {
  const { announcement, contractReminder, warning, closeAnnouncement, closeContractReminder } = controller.status
  if (!announcement && !contractReminder && !warning) return null
  return (
    <div className={styles.strips}>
      {announcement && (
        <div className={styles.announcement}>
          <button type="button" className={styles.text} onClick={controller.openNotices}>
            <MegaphoneIcon />
            <span>{announcement}</span>
          </button>
          <button type="button" className={styles.close} aria-label="关闭群公告" onClick={closeAnnouncement}>
            <CloseIcon />
          </button>
        </div>
      )}
      {contractReminder && (
        <p className={styles.reminder}>
          {contractReminder}
          <button type="button" className={styles.close} aria-label="今天不再提醒" onClick={closeContractReminder}>
            <CloseIcon />
          </button>
        </p>
      )}
      {warning && (
        <p className={styles.warning}>
          <WarningIcon />
          {warning}
        </p>
      )}
    </div>
  )
})
