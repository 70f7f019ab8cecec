import CloseIcon from '~icons/ph/x-circle'
import { showSnackbar } from '../../core/pages/showSnackbar'
import styles from './showFileBar.module.css'

interface FileBar {
  title: string
  path: string
  onOpen?: () => void
}

const shownMs = 5000

/** Shows the path of a stored file in a bar at the bottom of the page. */
export function showFileBar({ title, path, onOpen }: FileBar) {
  showSnackbar((close) => {
    const open = () => {
      close()
      onOpen?.()
    }
    return (
      <div className={styles.bar} role="status">
        <button type="button" className={styles.text} disabled={!onOpen} onClick={open}>
          <span className={styles.title}>
            <strong>{title}</strong>
            {onOpen && <span className={styles.link}>点击查看</span>}
          </span>
          <span className={styles.path}>文件路径是{path}</span>
        </button>
        <button type="button" className={styles.close} aria-label="关闭" onClick={close}>
          <CloseIcon />
        </button>
      </div>
    )
  }, shownMs)
}
