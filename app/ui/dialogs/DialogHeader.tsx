import CloseIcon from '~icons/ph/x'
import styles from './DialogHeader.module.css'

/** A title with a cross at its right. */
export function DialogHeader({ title, onClose }: { title: string; onClose: () => void }) {
  return (
    <header className={styles.header}>
      <h2>{title}</h2>
      <button type="button" aria-label="关闭" onClick={onClose}>
        <CloseIcon />
      </button>
    </header>
  )
}
