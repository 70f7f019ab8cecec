import type { ReactNode } from 'react'
import { BasePage } from '../core/pages/BasePage'
import styles from './BlueTopPage.module.css'
import { PullRefreshWidget } from './lists/PullRefreshWidget'

interface BlueTopPageProps {
  title: string
  /** At the right of the title bar. */
  right?: ReactNode
  onRefresh: () => Promise<unknown>
  /** Of the content, whose parts stand one below the other. */
  className?: string
  children: ReactNode
}

/** A page of the bottom tabs: cards that begin on the blue of its title bar, pulled down to be read anew. */
export const BlueTopPage = ({ title, right, onRefresh, className = '', children }: BlueTopPageProps) => (
  <BasePage title={title} right={right} showBack={false} background="var(--blue)">
    <div className={styles.pulled}>
      <PullRefreshWidget onRefresh={onRefresh}>
        <div className={`${styles.content} ${className}`}>{children}</div>
      </PullRefreshWidget>
    </div>
  </BasePage>
)
