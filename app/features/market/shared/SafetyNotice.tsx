import type { ReactNode } from 'react'
import styles from './SafetyNotice.module.css'

/** A notice below the title, on pages that involve money. */
export const SafetyNotice = ({ children = '平台外交易风险较大，请在平台内完成交易，以保证资金安全' }: { children?: ReactNode }) => (
  <p className={styles.notice}>{children}</p>
)
