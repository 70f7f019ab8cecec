import { SwipeAction, type SwipeActionRef } from 'antd-mobile'
import { type ReactNode, useEffect, useRef } from 'react'
import { useScroller } from '../../../ui/lists/PullRefreshWidget'
import styles from './SwipeRow.module.css'

interface SwipeRowProps {
  action: string
  onAction: () => void
  children: ReactNode
}

/** A row that a finger slides aside, to uncover what can be done with it. It closes when the list scrolls. */
export function SwipeRow({ action, onAction, children }: SwipeRowProps) {
  const row = useRef<SwipeActionRef>(null)
  const scroller = useScroller()
  const stopWatching = useRef(() => {})
  useEffect(() => () => stopWatching.current(), [])

  const closeOnScroll = () => {
    const close = () => row.current?.close()
    scroller?.addEventListener('scroll', close, { once: true, passive: true })
    stopWatching.current = () => scroller?.removeEventListener('scroll', close)
  }
  return (
    <SwipeAction
      ref={row}
      className={styles.row}
      rightActions={[{ key: action, text: action, color: 'primary', onClick: onAction }]}
      onActionsReveal={closeOnScroll}
      onClose={() => stopWatching.current()}
    >
      {children}
    </SwipeAction>
  )
}
