import { observer } from 'mobx-react-lite'
import TurnIcon from '~icons/ph/device-rotate'
import ZoomOutIcon from '~icons/ph/magnifying-glass-minus'
import ZoomInIcon from '~icons/ph/magnifying-glass-plus'
import type { ReportScreen } from './ReportScreen'
import styles from './ScreenControls.module.css'

/** Float over a report: turn the phone, draw larger or smaller. */
export const ScreenControls = observer(function ScreenControls({ screen }: { screen: ReportScreen }) {
  if (screen.isFull) return null
  return (
    <div className={styles.controls}>
      <button type="button" aria-label={screen.isLying ? '竖屏' : '横屏'} onClick={screen.turn}>
        <TurnIcon />
      </button>
      <div className={styles.zoom}>
        <button type="button" aria-label="放大" onClick={screen.zoomIn}>
          <ZoomInIcon />
        </button>
        <button type="button" aria-label="缩小" disabled={screen.scale === 1} onClick={screen.zoomOut}>
          <ZoomOutIcon />
        </button>
      </div>
    </div>
  )
})
