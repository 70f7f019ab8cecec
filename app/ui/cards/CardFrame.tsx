import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import OpenIcon from '~icons/ph/caret-right-bold'
import { type RetryableValue, TryAgainLine } from '../lists/TryAgainLine'
import styles from './CardFrame.module.css'

interface CardFrameProps {
  title: string
  /** Shown beside the title. */
  chips?: ReactNode
  /** Opens the card's report. Called for a tap anywhere but on a chip. */
  onOpen?: () => void
  /** The value that the figures come from. If it can't be updated, the card offers to retry. */
  source?: RetryableValue
  /** Dims the figures until those of the current choice are loaded. */
  isOutdated?: boolean
  children: ReactNode
}

/** A titled card with figures. */
export const CardFrame = observer(function CardFrame(props: CardFrameProps) {
  const { title, chips, onOpen, source, isOutdated = source?.isOutdated, children } = props
  return (
    <section className={styles.card} aria-label={title}>
      <header className={styles.head}>
        <h2>{title}</h2>
        <div className={styles.chips}>{chips}</div>
        {onOpen && (
          <button type="button" className={styles.open} aria-label={`${title}报表`} onClick={onOpen}>
            <OpenIcon />
          </button>
        )}
      </header>
      <div className={styles.body} data-outdated={isOutdated || undefined}>
        {children}
      </div>
      {source && <TryAgainLine source={source} />}
    </section>
  )
})
