import type { ReactNode } from 'react'
import styles from './Tip.module.css'

interface TipProps {
  /** Distances from the left and the bottom, in percent of the chart's width and height, such as "25%". */
  across: string
  bottom: string
  children: ReactNode
}

/** Shows the value at the touched position of a chart. `translate` keeps it inside the chart. */
export const Tip = ({ across, bottom, children }: TipProps) => (
  <output className={styles.tip} style={{ left: across, bottom, translate: `-${across} 0` }}>
    {children}
  </output>
)
