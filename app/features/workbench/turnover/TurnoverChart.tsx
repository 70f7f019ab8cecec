import { ChartTooltip } from '../../../ui/charts/ChartTooltip'
import { useTouchedIndex } from '../../../ui/charts/useTouchedIndex'
import { axisOf } from './amounts'
import styles from './TurnoverChart.module.css'

/** How many numbers fit below the bars on the narrowest phone. */
const maxNumbers = 12

const percent = (share: number) => `${share * 100}%`

/** A bar for each amount. Touching a bar, or sliding across the bars, shows its amount. */
export function TurnoverChart({ amounts }: { amounts: readonly number[] }) {
  const { touched, plot } = useTouchedIndex(amounts.length)
  const axis = axisOf(amounts)
  const lowest = axis[0]!
  const range = axis.at(-1)! - lowest
  const share = (amount: number) => percent(amount / range)
  const numberEach = Math.ceil(amounts.length / maxNumbers)
  const shown = touched === null ? undefined : amounts[touched]
  return (
    <div className={styles.chart}>
      <div className={styles.axis} aria-hidden="true">
        {axis.toReversed().map((amount) => (
          <span key={amount}>{amount}</span>
        ))}
      </div>
      <div {...plot} className={styles.plot} data-touched={touched !== null || undefined}>
        {axis.slice(1, -1).map((amount) => (
          <div key={amount} className={styles.line} style={{ bottom: share(amount - lowest) }} />
        ))}
        <div className={styles.columns}>
          {amounts.map((amount, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is identified by its position
            <div key={index} role="img" aria-label={`${index + 1}：${amount}`} data-touched={index === touched || undefined}>
              <span className={styles.bar} style={{ bottom: share(Math.min(amount, 0) - lowest), height: share(Math.abs(amount)) }} />
              {index % numberEach === 0 && <span className={styles.number}>{index + 1}</span>}
            </div>
          ))}
        </div>
        {shown !== undefined && (
          <ChartTooltip across={percent((touched! + 0.5) / amounts.length)} bottom={share(Math.max(shown, 0) - lowest)}>
            {shown}
          </ChartTooltip>
        )}
      </div>
    </div>
  )
}
