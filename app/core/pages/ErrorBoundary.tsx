import { Component, type ReactNode } from 'react'
import { report } from '../running/errorReports'

interface ErrorBoundaryProps {
  /** Shown instead of the children after an error. `retry` renders them again. */
  renderFallback: (retry: () => void) => ReactNode
  children: ReactNode
}

/** Reports an error in rendering, and keeps the rest of the app working. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidCatch(error: unknown) {
    report(error)
  }

  private retry = () => this.setState({ failed: false })

  override render() {
    const { renderFallback, children } = this.props
    return this.state.failed ? renderFallback(this.retry) : children
  }
}
