import styles from './forms.module.css'

/** The title of a field. A star marks a required field. */
export function buildTitle(title: string, { hasStar = true, top = 15, bottom = 11.5 } = {}) {
  return (
    <div className={styles.heading} style={{ margin: `${top}px 0 ${bottom}px` }}>
      {hasStar && (
        <span className={styles.star} aria-hidden>
          *
        </span>
      )}
      {title}
    </div>
  )
}
