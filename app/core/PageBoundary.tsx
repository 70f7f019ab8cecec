import { Component, type ReactNode } from 'react'
import { report } from './errorReports'
import styles from './PageBoundary.module.css'

interface PageBoundaryProps {
  /** Closes the page, where there is another one below it. */
  onLeave?: () => void
  children: ReactNode
}

/** A page that can't be shown takes nothing else with it. */
export class PageBoundary extends Component<PageBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidCatch(error: unknown) {
    report(error)
  }

  override render() {
    const { children, onLeave } = this.props
    if (!this.state.failed) return children
    return (
      <div className={styles.failed} role="alert">
        页面打开失败，请检查网络后重试
        <div className={styles.buttons}>
          {onLeave && (
            <button type="button" onClick={onLeave}>
              返回
            </button>
          )}
          <button type="button" onClick={() => this.setState({ failed: false })}>
            重试
          </button>
        </div>
      </div>
    )
  }
}
