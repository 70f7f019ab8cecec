import { useEffect, useState } from 'react'
import { BasePage } from '../../../core/pages/BasePage'
import { BackButton } from '../../../ui/buttons/BackButton'
import { ZoomButtons } from '../../../ui/buttons/ZoomButtons'
import { lockLandscape, lockPortrait } from '../../../ui/screenOrientation'
import styles from './DealerMapPage.module.css'
import { DynamicBgImage } from './DynamicBgImage'

/** Size of the chart, in fifths of the screen. */
const [initialFifths, minFifths] = [5, 2]

/** A map of the dealers, which fills the screen in landscape. */
export function DealerMapPage() {
  const [sizeInFifths, setSizeInFifths] = useState(initialFifths)
  useEffect(() => {
    void lockLandscape()
    return () => void lockPortrait()
  }, [])
  return (
    <BasePage label="经销商分布" background="white">
      <div className={styles.scroller}>
        <div className={styles.chart} style={{ height: `${sizeInFifths * 20}%`, width: `${sizeInFifths * 20}%` }}>
          <DynamicBgImage page="/echarts/agentH" />
        </div>
      </div>
      <BackButton className={styles.back} />
      <div className={styles.zoom}>
        <ZoomButtons
          zoomIn={() => setSizeInFifths(sizeInFifths + 1)}
          zoomOut={() => setSizeInFifths(sizeInFifths - 1)}
          isSmallest={sizeInFifths === minFifths}
        />
      </div>
    </BasePage>
  )
}
