import ZoomOutIcon from '~icons/ph/magnifying-glass-minus'
import ZoomInIcon from '~icons/ph/magnifying-glass-plus'
import styles from './ZoomButtons.module.css'

interface ZoomButtonsProps {
  zoomIn: () => void
  zoomOut: () => void
  isSmallest: boolean
  /** Places the buttons side by side, without a background. */
  inRow?: boolean
}

/** Buttons that zoom in and out, one above the other on white unless `inRow` is set. */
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
