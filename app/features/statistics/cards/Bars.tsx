import type { CSSProperties } from 'react'
import styles from './Bars.module.css'
import type { Bar } from './CardData'

/** One row per name. The bar of the largest value fills the row. */
export function Bars({ bars }: { bars: Bar[] }) {
  const maxValue = Math.max(0, ...bars.map(({ value }) => value))
  const lengthOf = (value: number) => (value > 0 ? `${(value / maxValue) * 100}%` : '0%')
  return (
    <dl className={styles.bars}>
      {bars.map(({ name, value }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two people can have the same name
        <div key={index} className={styles.row}>
          <dt>{name}</dt>
          <dd style={{ '--length': lengthOf(value) } as CSSProperties}>
            <span className={styles.bar} />
            <span className={styles.value}>{value}</span>
          </dd>
        </div>
      ))}
    </dl>
  )
}
