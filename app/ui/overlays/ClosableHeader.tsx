import CloseIcon from '~icons/ph/x'
import styles from './ClosableHeader.module.css'

/** The head of a dialog or a sheet that is left by a cross at its right. */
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
