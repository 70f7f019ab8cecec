import type { ReactNode } from 'react'
import styles from './ChartTooltip.module.css'

interface ChartTooltipProps {
  /** Distances from the left and the bottom, in percent of the chart's width and height, such as "25%". */
  across: string
  bottom: string
  children: ReactNode
}

/** Shows the value at the touched position of a chart. The CSS property `translate` keeps the tooltip inside the chart. */
export const ChartTooltip = ({ across, bottom, children }: ChartTooltipProps) => (
  <output className={styles.tip} style={{ left: across, bottom, translate: `-${across} 0` }}>
    {children}
  </output>
)
