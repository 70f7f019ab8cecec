import { autorun } from 'mobx'
import { type CSSProperties, type ReactNode, useEffect } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import { app } from '../platform/app'
import styles from './BasePage.module.css'
import { useRoute } from './NavigatorView'
import { navigator } from './navigator'

interface BasePageProps {
  /** Without one there is no title bar. */
  title?: ReactNode
  /** At the right of the title bar. */
  right?: ReactNode
  /** In place of the back arrow. */
  back?: ReactNode
  showBack?: boolean
  /** What the back arrow does, where it is not to close the page. */
  onBack?: () => void
  background?: string
  /** Also behind the phone's status bar, where the page draws its own head. */
  barBackground?: string
  /** Of the title and the back arrow. */
  barColor?: string
  children: ReactNode
}

/** The phone's status bar has the colour of the page on top. */
function useStatusBar(color: string) {
  const route = useRoute()
  useEffect(() => autorun(() => navigator.topPage === route && app.setStatusBar({ color })), [route, color])
}

/** The frame of a page: its title bar, and the room below it. */
export function BasePage({ title, right, back, showBack = true, onBack, background, barBackground, barColor, children }: BasePageProps) {
  useStatusBar(barBackground ?? (title === undefined ? (background ?? '#f0f4f7') : '#0151ca'))
  return (
    <div className={styles.page} style={{ background }}>
      {title !== undefined && (
        <header className={styles.bar} style={{ background: barBackground, color: barColor } as CSSProperties}>
          {showBack && (
            <button type="button" className={styles.back} aria-label="返回" onClick={onBack ?? (() => navigator.back())}>
              {back ?? <BackIcon />}
            </button>
          )}
          <h1 className={styles.title}>{title}</h1>
          {right && <div className={styles.right}>{right}</div>}
        </header>
      )}
      <main className={styles.content}>{children}</main>
    </div>
  )
}
