import type { ReactNode } from 'react'
import OpenIcon from '~icons/ph/caret-right-bold'
import { openReport } from '../openReport'
import type { Report } from './CardData'
import styles from './CardFrame.module.css'

interface CardFrameProps {
  title: string
  /** Beside the title. */
  chips?: ReactNode
  /** Opened by a tap anywhere but on a chip. */
  report?: Report
  /** Other figures than these have been asked for. */
  isOutdated: boolean
  children: ReactNode
  /** Below the figures. */
  end?: ReactNode
}

export const CardFrame = ({ title, chips, report, isOutdated, children, end }: CardFrameProps) => (
  <section className={styles.card} aria-label={title}>
    <header className={styles.head}>
      <h2>{title}</h2>
      <div className={styles.chips}>{chips}</div>
      {report && (
        <button type="button" className={styles.open} aria-label={`${title}报表`} onClick={() => void openReport(report)}>
          <OpenIcon />
        </button>
      )}
    </header>
    <div className={styles.body} data-outdated={isOutdated || undefined}>
      {children}
    </div>
    {end}
  </section>
)
