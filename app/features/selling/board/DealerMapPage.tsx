import { useEffect, useState } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import { BasePage } from '../../../core/pages/BasePage'
import { navigator } from '../../../core/pages/navigator'
import { ZoomButtons } from '../../../ui/buttons/ZoomButtons'
import { holdOnSide, holdUpright } from '../../../ui/holdPhone'
import styles from './DealerMapPage.module.css'
import { DynamicBgImage } from './DynamicBgImage'

/** How many fifths of the screen the chart is high. */
const [wholeScreen, smallest] = [5, 2]

/** Where the dealers are, on the whole of a phone that lies on its side. */
export function DealerMapPage() {
  const [fifths, setFifths] = useState(wholeScreen)
  useEffect(() => {
    void holdOnSide()
    return () => void holdUpright()
  }, [])
  return (
    <BasePage background="white">
      <div className={styles.scroller}>
        <div className={styles.chart} style={{ height: `${fifths * 20}%`, width: `${fifths * 20}%` }}>
          <DynamicBgImage page="/echarts/agentH" />
        </div>
      </div>
      <button type="button" className={styles.back} aria-label="返回" onClick={() => navigator.back()}>
        <BackIcon />
      </button>
      <div className={styles.zoom}>
        <ZoomButtons zoomIn={() => setFifths(fifths + 1)} zoomOut={() => setFifths(fifths - 1)} isSmallest={fifths === smallest} />
      </div>
    </BasePage>
  )
}
