import type { ReactNode } from 'react'
import { BasePage } from '../core/pages/BasePage'
import styles from './BlueTopPage.module.css'
import { PullRefreshWidget } from './lists/PullRefreshWidget'

interface BlueTopPageProps {
  title: string
  /** Shown at the right end of the title bar. */
  right?: ReactNode
  onRefresh: () => Promise<unknown>
  /** Class of the content, which is a grid with one column. */
  className?: string
  children: ReactNode
}

/** A page of the bottom tabs: cards below a blue title bar, with pull-to-refresh. */
export const BlueTopPage = ({ title, right, onRefresh, className = '', children }: BlueTopPageProps) => (
  <BasePage title={title} right={right} showBack={false} background="var(--blue)">
    <div className={styles.pulled}>
      <PullRefreshWidget onRefresh={onRefresh}>
        <div className={`${styles.content} ${className}`}>{children}</div>
      </PullRefreshWidget>
    </div>
  </BasePage>
)
