import { type ReactNode, useEffect } from 'react'
import { app } from '../../platform/app'
import { newerBuild } from '../../platform/serviceWorker/newerBuild'
import { ErrorBoundary } from './ErrorBoundary'
import styles from './PageBoundary.module.css'

interface PageBoundaryProps {
  /** Closes the page. Undefined if there is no page below it. */
  onLeave?: () => void
  children: ReactNode
}

/** Shows a message instead of a page that fails to load or render. */
export const PageBoundary = ({ onLeave, children }: PageBoundaryProps) => (
  <ErrorBoundary renderFallback={(retry) => <Failure retry={retry} onLeave={onLeave} />}>{children}</ErrorBoundary>
)

/** Usually the page's code could not be loaded, so it is retried when the phone is back online. */
function Failure({ retry, onLeave }: { retry: () => void; onLeave?: () => void }) {
  useEffect(() => app.onOnline((isOnline) => isOnline && retry()), [retry])
  return (
    <div className={styles.failed} role="alert">
      页面打开失败，请检查网络后重试
      <div className={styles.buttons}>
        {onLeave && (
          <button type="button" onClick={onLeave}>
            返回
          </button>
        )}
        <button
          type="button"
          onClick={async () => {
            if (await newerBuild.isAvailable()) await newerBuild.open()
            await newerBuild.reloadWrongFiles()
            retry()
          }}
        >
          重试
        </button>
      </div>
    </div>
  )
}
