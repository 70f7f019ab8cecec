import ZoomOutIcon from '~icons/ph/magnifying-glass-minus'
import ZoomInIcon from '~icons/ph/magnifying-glass-plus'
import styles from './ZoomButtons.module.css'

interface ZoomButtonsProps {
  zoomIn: () => void
  zoomOut: () => void
  isSmallest: boolean
  /** Beside each other, on the ground of what holds them. */
  inRow?: boolean
}

/** Float over what they draw larger or smaller, unless they stand in a row. */
export const ZoomButtons = ({ zoomIn, zoomOut, isSmallest, inRow }: ZoomButtonsProps) => (
  <div className={inRow ? styles.row : styles.zoom}>
    <button type="button" aria-label="放大" onClick={zoomIn}>
      <ZoomInIcon />
    </button>
    <button type="button" aria-label="缩小" disabled={isSmallest} onClick={zoomOut}>
      <ZoomOutIcon />
    </button>
  </div>
)
