import type { ReactNode } from 'react'
import { openNewerBuild } from '../newerBuild'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './PageBoundary.module.css'

interface PageBoundaryProps {
  /** Closes the page, where there is another one below it. */
  onLeave?: () => void
  children: ReactNode
}

/** A page that can't be shown takes nothing else with it. */
export function PageBoundary({ onLeave, children }: PageBoundaryProps) {
  const failure = (retry: () => void) => (
    <div className={styles.failed} role="alert">
      页面打开失败，请检查网络后重试
      <div className={styles.buttons}>
        {onLeave && (
          <button type="button" onClick={onLeave}>
            返回
          </button>
        )}
        <button type="button" onClick={async () => (await openNewerBuild()) || retry()}>
          重试
        </button>
      </div>
    </div>
  )
  return <ErrorBoundary instead={failure}>{children}</ErrorBoundary>
}
