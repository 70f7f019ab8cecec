import styles from './Figures.module.css'

export interface Figure {
  label: string
  value: string
}

/** Values over what they are called, two to a row. */
export const Figures = ({ figures }: { figures: Figure[] }) => (
  <dl className={styles.figures}>
    {figures.map(({ label, value }, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a figure is its place
      <div key={index} className={styles.figure}>
        <dt>{label}</dt>
        <dd data-long={value.length > 11 || undefined}>{value}</dd>
      </div>
    ))}
  </dl>
)
