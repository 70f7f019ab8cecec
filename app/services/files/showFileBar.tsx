import { when } from 'mobx'
import CloseIcon from '~icons/ph/x-circle'
import { navigator } from '../../core/pages/navigator'
import styles from './showFileBar.module.css'

interface FileBar {
  title: string
  path: string
  onOpen?: () => void
}

const shownMs = 5000

/** Tells at the foot of the page where a file lies. It goes by itself, at once when something is laid over the page. */
export function showFileBar({ title, path, onOpen }: FileBar) {
  const top = navigator.routes.at(-1)
  const isCovered = () => navigator.routes.at(-1) !== top && navigator.routes.at(-1)?.name === null
  const close = () => {
    stopWatching()
    if (navigator.note === view) navigator.note = null
  }
  const open = () => {
    close()
    onOpen?.()
  }
  const view = (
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
  navigator.note = view
  const stopWatching = when(isCovered, close)
  setTimeout(close, shownMs)
}
