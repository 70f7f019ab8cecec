import type { HeaderState } from '../../ui/lists/Pull'
import styles from './PulseRefreshHeader.module.css'

/** Three pulsing balls that show while a list is pulled down and refreshed. */
export const PulseRefreshHeader = ({ state }: { state: HeaderState }) =>
  state === 'failed' ? (
    '获取失败'
  ) : (
    <span className={styles.balls} role="progressbar" aria-label="正在刷新" data-done={state === 'completed' || undefined}>
      <span />
      <span />
      <span />
    </span>
  )
