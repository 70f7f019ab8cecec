import CloseIcon from '~icons/ph/x'
import styles from './ClosableHeader.module.css'

/** The header of a dialog or a sheet, with a close button at the right. */
export function ClosableHeader({ title, onClose }: { title: string; onClose: () => void }) {
  return (
    <header className={styles.header}>
      <h2>{title}</h2>
      <button type="button" aria-label="关闭" onClick={() => onClose()}>
        <CloseIcon />
      </button>
    </header>
  )
}
