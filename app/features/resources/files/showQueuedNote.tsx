import { pushNamed } from '../../../core/pages/navigator'
import { showSnackbar } from '../../../core/pages/showSnackbar'
import styles from './showQueuedNote.module.css'

/** Says briefly that the download has started, with a link to the list of downloads. */
export function showQueuedNote() {
  showSnackbar((close) => {
    const openDownloads = () => {
      close()
      void pushNamed('/resourceLibProgress')
    }
    return (
      <div className={styles.place} role="status">
        <button type="button" className={styles.note} onClick={openDownloads}>
          已添加至下载列表&nbsp;&nbsp;|&nbsp;&nbsp;查看
        </button>
      </div>
    )
  }, 2000)
}
