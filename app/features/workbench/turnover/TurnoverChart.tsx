/*
 * Draws amounts as bars over an axis that may reach below zero. `axisOf` sets the scale, and the
 * grid lines, bars and tooltip turn their amounts into percentages of that same range, so they
 * stay aligned at whatever size the plot has. The touched index comes from `useTouchedIndex` and
 * picks the amount in the tooltip.
 */
import { ChartTooltip } from '../../../ui/charts/ChartTooltip'
import { useTouchedIndex } from '../../../ui/charts/useTouchedIndex'
import { axisOf } from './amounts'
import styles from './TurnoverChart.module.css'

/** How many numbers fit below the bars on the narrowest phone. */
const maxNumbers = 12

const toPercent = (share: number) => `${share * 100}%`

/** A bar for each amount. Touching a bar, or sliding across the bars, shows its amount. */
export function TurnoverChart({ amounts }: { amounts: readonly number[] }) {
  const { touched, plot } = useTouchedIndex(amounts.length)
  const axis = axisOf(amounts)
  // The axis has at least two labels, even without amounts, so the range is above zero and safe to
  // divide by.
  const lowest = axis[0]!
  const range = axis.at(-1)! - lowest
  // Takes a distance on the axis, so a position needs `lowest` subtracted first. For -1200 and 300
  // the axis runs from -2000 to 5000: the bar of -1200 starts at 800 / 7000, about 11%, and is
  // 1200 / 7000, about 17%, high.
  const percentOfRange = (amount: number) => toPercent(amount / range)
  // 30 amounts give an interval of 3, so the numbers 1, 4, 7 and so on up to 28 are drawn. Without
  // amounts it is 0, but then no bar uses it.
  const numberInterval = Math.ceil(amounts.length / maxNumbers)
  // Also undefined if the index lies past the end of the amounts, which hides the tooltip.
  const touchedAmount = touched === null ? undefined : amounts[touched]
  return (
    <div className={styles.chart}>
      <div className={styles.axis} aria-hidden="true">
        {axis.toReversed().map((amount) => (
          <span key={amount}>{amount}</span>
        ))}
      </div>
      <div {...plot} className={styles.plot} data-touched={touched !== null || undefined}>
        {axis.slice(1, -1).map((amount) => (
          <div key={amount} className={styles.line} style={{ bottom: percentOfRange(amount - lowest) }} />
        ))}
        <div className={styles.columns}>
          {amounts.map((amount, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a bar is identified by its position
            <div key={index} role="img" aria-label={`${index + 1}：${amount}`} data-touched={index === touched || undefined}>
              <span
                className={styles.bar}
                style={{ bottom: percentOfRange(Math.min(amount, 0) - lowest), height: percentOfRange(Math.abs(amount)) }}
              />
              {index % numberInterval === 0 && <span className={styles.number}>{index + 1}</span>}
            </div>
          ))}
        </div>
        {touchedAmount !== undefined && (
          <ChartTooltip across={toPercent((touched! + 0.5) / amounts.length)} bottom={percentOfRange(Math.max(touchedAmount, 0) - lowest)}>
            {touchedAmount}
          </ChartTooltip>
        )}
      </div>
    </div>
  )
}
