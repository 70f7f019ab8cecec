import type { ReactNode } from 'react'
import styles from './Tip.module.css'

interface TipProps {
  /** Shares of the chart's width and height, as "25%". */
  across: string
  bottom: string
  children: ReactNode
}

/** What a touched place of a chart stands for. It moves against its place, so that it never leaves the chart. */
export const Tip = ({ across, bottom, children }: TipProps) => (
  <output className={styles.tip} style={{ left: across, bottom, translate: `-${across} 0` }}>
    {children}
  </output>
)
