import styles from './Sheet.module.css'

interface SheetHeaderProps {
  title: string
  /** The button at the left of the title. */
  cancel?: { text: string; onTap: () => void }
  /** The button at the right of the title. */
  sure?: { text: string; onTap: () => void }
}

export function SheetHeader({ title, cancel, sure }: SheetHeaderProps) {
  return (
    <header className={styles.header}>
      {cancel && (
        <button type="button" className={styles.cancel} onClick={cancel.onTap}>
          {cancel.text}
        </button>
      )}
      <h2 className={styles.title}>{title}</h2>
      {sure && (
        <button type="button" className={styles.sure} onClick={sure.onTap}>
          {sure.text}
        </button>
      )}
    </header>
  )
}
