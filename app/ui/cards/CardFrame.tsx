import type { ReactNode } from 'react'
import OpenIcon from '~icons/ph/caret-right-bold'
import { TapButton } from '../buttons/TapButton'
import { tryAgainText } from '../lists/TryAgain'
import styles from './CardFrame.module.css'

interface CardFrameProps {
  title: string
  /** Beside the title. */
  chips?: ReactNode
  /** Opens its report, by a tap anywhere but on a chip. */
  onOpen?: () => void
  /** Other figures than these have been asked for. */
  isOutdated?: boolean
  /** Its figures have not come. */
  onTryAgain?: (() => unknown) | false
  children: ReactNode
}

/** A card of figures under its title. */
export const CardFrame = ({ title, chips, onOpen, isOutdated, onTryAgain, children }: CardFrameProps) => (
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
    {onTryAgain && (
      <TapButton className={styles.again} onTap={onTryAgain}>
        {tryAgainText}
      </TapButton>
    )}
  </section>
)
