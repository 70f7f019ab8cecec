import CloseIcon from '~icons/ph/x-circle'
import { navigator } from '../../core/pages/navigator'
import styles from './showFileBar.module.css'

interface FileBar {
  title: string
  path: string
  onOpen?: () => void
  /** Without it the bar stays until it is closed. */
  seconds?: number
}

/** Tells at the bottom of the screen where a file lies, while the user goes on. */
export function showFileBar({ title, path, onOpen, seconds }: FileBar) {
  const close = () => {
    if (navigator.banner?.view === view) navigator.banner = null
  }
  const view = (
    <div className={styles.bar} role="status">
      <button type="button" className={styles.text} disabled={!onOpen} onClick={onOpen}>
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
  navigator.banner = { view, close }
  if (seconds) setTimeout(close, seconds * 1000)
}
