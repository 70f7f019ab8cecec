import { observer } from 'mobx-react-lite'
import { type MouseEvent, type ReactNode, useLayoutEffect, useRef } from 'react'
import { BasePage } from '../../../../core/pages/BasePage'
import styles from './ReportPage.module.css'
import type { ReportScreen } from './ReportScreen'
import { ScreenControls } from './ScreenControls'

interface ReportFrameProps {
  title: string
  /** Shown at the right of the title bar. */
  right?: ReactNode
  screen: ReportScreen
  /** Without a table, a tap does not hide the title and the controls. */
  hasTable: boolean
  pager?: ReactNode
  children: ReactNode
}

/** The frame of every report: the title, and the controls below. In landscape, the title can be hidden to enlarge the table. */
export const ReportFrame = observer(function ReportFrame({ title, right, screen, hasTable, pager, children }: ReportFrameProps) {
  const frame = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const resizeObserver = new ResizeObserver(([frameEntry]) => {
      screen.isLandscape = frameEntry!.contentRect.width > frameEntry!.contentRect.height
    })
    resizeObserver.observe(frame.current!)
    return () => resizeObserver.disconnect()
  }, [screen])
  const fillsScreen = hasTable && screen.isFullScreen && screen.isLandscape
  // Taps on the table are handled by `DataGrid`.
  const handleTapBesideTable = ({ target }: MouseEvent) => {
    if (hasTable && !(target as Element).closest('button, table')) screen.toggleFullScreen()
  }
  return (
    <div ref={frame} className={styles.frame}>
      <BasePage title={fillsScreen ? undefined : title} right={right}>
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: a tap beside the table only hides or shows the controls */}
        {/* biome-ignore lint/a11y/noStaticElementInteractions: as above */}
        <div className={styles.report} onClick={handleTapBesideTable}>
          <div className={styles.table}>{children}</div>
          <footer className={styles.foot}>
            {(hasTable || screen.isLandscape) && <ScreenControls screen={screen} />}
            {pager}
          </footer>
        </div>
      </BasePage>
    </div>
  )
})
