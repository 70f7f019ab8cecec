import { useId } from 'react'
import type { ChartDataEntity } from '../../../records/investmentBoard'
import { ChartTooltip } from '../../../ui/charts/ChartTooltip'
import { useTouchedIndex } from '../../../ui/charts/useTouchedIndex'
import { axisTop } from './axisTop'
import { curveThrough } from './curveThrough'
import styles from './TurnoverLineChart.module.css'

interface Line {
  name: string
  /** The count of each month. Missing months count as 0. */
  months: ChartDataEntity | null
}

const monthNumbers = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12] as const
const stepCount = 5
const colours = ['#0151ca', '#14c9c9']

const toPercent = (share: number) => `${share * 100}%`
const positionOf = (index: number) => (index + 0.5) / monthNumbers.length

/** A chart of a year with one line, or with two for comparison. Touching it shows the counts of a month. */
export function TurnoverLineChart({ lines }: { lines: Line[] }) {
  const gradientId = useId()
  const { touched, plot } = useTouchedIndex(monthNumbers.length)
  const series = lines.map(({ name, months }, index) => ({
    name,
    colour: colours[index]!,
    counts: monthNumbers.map((month) => months?.[month] ?? 0),
  }))
  const axisEnd = axisTop(series.flatMap(({ counts }) => counts))
  const steps = Array.from({ length: stepCount + 1 }, (_, index) => (axisEnd / stepCount) * index)
  const largestCount = touched === null ? 0 : Math.max(...series.map(({ counts }) => counts[touched]!))
  return (
    <figure className={styles.chart}>
      <div className={styles.axis} aria-hidden="true">
        {steps.toReversed().map((count) => (
          <span key={count}>{count}</span>
        ))}
      </div>
      <div {...plot} className={styles.plot}>
        {steps.map((count) => (
          <div key={count} className={styles.step} style={{ bottom: toPercent(count / axisEnd) }} />
        ))}
        <svg className={styles.lines} viewBox="0 0 100 100" preserveAspectRatio="none" aria-hidden="true">
          <linearGradient id={gradientId} x2="0" y2="1">
            <stop stopColor="#6aa5ff" stopOpacity=".35" />
            <stop offset="1" stopColor="#6aa5ff" stopOpacity="0" />
          </linearGradient>
          {series.map(({ name, colour, counts }) => {
            const curve = curveThrough(counts.map((count, index) => [positionOf(index) * 100, 100 - (count / axisEnd) * 100]))
            return (
              <g key={name}>
                <path fill={`url(#${gradientId})`} d={`${curve}L${positionOf(11) * 100} 100L${positionOf(0) * 100} 100Z`} />
                <path className={styles.line} stroke={colour} d={curve} />
              </g>
            )
          })}
        </svg>
        {series.map(({ name, counts }) => (
          <ul key={name} className={styles.counts} aria-label={name}>
            {counts.map((count, index) => (
              <li key={monthNumbers[index]}>{`${index + 1}月：${count}`}</li>
            ))}
          </ul>
        ))}
        {touched !== null && (
          <>
            <div className={styles.month} style={{ left: toPercent(positionOf(touched)) }} />
            {series.map(({ name, colour, counts }) => (
              <span
                key={name}
                className={styles.dot}
                style={{ left: toPercent(positionOf(touched)), bottom: toPercent(counts[touched]! / axisEnd), background: colour }}
              />
            ))}
            <ChartTooltip across={toPercent(positionOf(touched))} bottom={toPercent(largestCount / axisEnd)}>
              {touched + 1}月{' '}
              {series.map(({ name, counts }) => (lines.length > 1 ? `${name} ${counts[touched]}` : counts[touched])).join('，')}
            </ChartTooltip>
          </>
        )}
        <div className={styles.numbers} aria-hidden="true">
          {monthNumbers.map((month) => (
            <span key={month} data-touched={month - 1 === touched || undefined}>
              {month}
            </span>
          ))}
        </div>
      </div>
      {lines.length > 1 && (
        <figcaption>
          {series.map(({ name, colour }) => (
            <span key={name} style={{ '--colour': colour } as React.CSSProperties}>
              {name}
            </span>
          ))}
        </figcaption>
      )}
    </figure>
  )
}
