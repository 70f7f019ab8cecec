import type { ReactNode } from 'react'
import { isWide } from '../../core/wideLayout'
import { useChat } from '../ChatContext'
import styles from './Bubble.module.css'

/** The coloured box around the content of most messages. */
export function Bubble({ isSelf, children }: { isSelf: boolean; children: ReactNode }) {
  const { lineHeight } = useChat().model.config
  return (
    <div className={`${styles.bubble} ${isSelf ? styles.own : ''}`} style={{ lineHeight }} data-wide={isWide || undefined}>
      {children}
    </div>
  )
}
