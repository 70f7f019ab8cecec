import styles from './Spinner.module.css'

/** A small ring that turns in the colour of the text around it. */
export const Spinner = ({ size = 18 }: { size?: number }) => (
  <span className={styles.spinner} style={{ width: size, height: size }} role="progressbar" aria-label="正在加载" />
)
