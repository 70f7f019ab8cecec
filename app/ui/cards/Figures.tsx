import styles from './Figures.module.css'

export interface Figure {
  label: string
  value: string
}

/** Values above their labels, in two columns. */
export const Figures = ({ figures }: { figures: Figure[] }) => (
  <dl className={styles.figures}>
    {figures.map(({ label, value }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a figure is identified by its position
      <div key={index} className={styles.figure}>
        <dt>{label}</dt>
        <dd data-long={value.length > 11 || undefined}>{value}</dd>
      </div>
    ))}
  </dl>
)
