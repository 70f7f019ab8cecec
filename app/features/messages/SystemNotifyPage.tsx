import { timeText } from '../../core/helpers/timeText'
import { BasePage } from '../../core/pages/BasePage'
import { useController } from '../../core/pages/NavigatorView'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import { SystemNotifyController } from './SystemNotifyController'
import styles from './SystemNotifyPage.module.css'

/** The app's notifications, kept by the back end. */
export function SystemNotifyPage() {
  const { notifications } = useController(SystemNotifyController)
  return (
    <BasePage title="消息">
      <RefreshableList
        list={notifications}
        rowKey={({ id }) => id ?? ''}
        row={({ content, createTime }) => (
          <div className={styles.place}>
            <article className={styles.card}>
              <strong>{content}</strong>
              <time>{timeText(createTime)}</time>
            </article>
          </div>
        )}
        empty={null}
      />
    </BasePage>
  )
}
