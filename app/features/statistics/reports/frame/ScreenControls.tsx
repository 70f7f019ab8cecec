import { observer } from 'mobx-react-lite'
import TurnIcon from '~icons/ph/device-rotate'
import { ZoomButtons } from '../../../../ui/buttons/ZoomButtons'
import type { ReportScreen } from './ReportScreen'
import styles from './ScreenControls.module.css'

/** The buttons below a report, to rotate and to zoom. */
export const ScreenControls = observer(function ScreenControls({ screen }: { screen: ReportScreen }) {
  if (screen.isFullScreen) return null
  return (
    <div className={styles.controls}>
      <button type="button" className={styles.turn} aria-label={screen.isLandscape ? '竖屏' : '横屏'} onClick={screen.toggleOrientation}>
        <TurnIcon />
      </button>
      <ZoomButtons inRow zoomIn={screen.zoomIn} zoomOut={screen.zoomOut} isSmallest={screen.scale === 1} />
    </div>
  )
})
