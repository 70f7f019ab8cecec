import type { Ref } from 'react'
import styles from './TabBar.module.css'

interface CustomUnderlineTabIndicatorProps {
  /** Half of `thickness` is added to this width. */
  width?: number
  thickness?: number
  /** Distance from the lower edge of the tab. */
  bottom?: number
  ref?: Ref<HTMLSpanElement>
}

/** The short line below the selected tab. `TabBar` moves it there. */
export function CustomUnderlineTabIndicator({ width = 18.5, thickness = 3, bottom = 4.5, ref }: CustomUnderlineTabIndicatorProps) {
  return <span ref={ref} className={styles.indicator} style={{ width: width + thickness / 2, height: thickness, bottom }} />
}
