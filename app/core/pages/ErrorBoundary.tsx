import { Component, type ReactNode } from 'react'
import { report } from '../running/errorReports'

interface ErrorBoundaryProps {
  /** Stands where something could not be drawn; `retry` draws it once more. */
  instead: (retry: () => void) => ReactNode
  children: ReactNode
}

/** What can't be drawn is reported, and takes nothing around it with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidCatch(error: unknown) {
    report(error)
  }

  private retry = () => this.setState({ failed: false })

  override render() {
    const { instead, children } = this.props
    return this.state.failed ? instead(this.retry) : children
  }
}
