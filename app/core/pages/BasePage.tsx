import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import { app } from '../../platform/app'
import styles from './BasePage.module.css'
import { announcePage } from './focus'
import { areFieldsLocked } from './lockFields'
import { useRoute } from './NavigatorView'
import { navigator } from './navigator'
import { useNextFrameValue } from './useNextFrameValue'

interface BasePageProps {
  /** Without a title, there is no title bar. */
  title?: ReactNode
  /** The page's name for screen readers, if the title is not enough. */
  label?: string
  /** Shown at the right of the title bar. */
  right?: ReactNode
  /** Shown instead of the back arrow. */
  back?: ReactNode
  showBack?: boolean
  /** Replaces the action of the back arrow, which closes the page by default. */
  onBack?: () => void
  background?: string
  /** Background of the title bar and the phone's status bar. */
  barBackground?: string
  /** Colour of the title and the back arrow. */
  barColor?: string
  /** Fixed areas above and below the content, which scrolls. */
  top?: ReactNode
  bottom?: ReactNode
  /** On a wide screen, uses the whole window instead of the phone-sized frame. */
  fillsWindow?: boolean
  children: ReactNode
}

/** Copies of `--blue` and `--ground` in the theme, because the status bar does not take CSS variables. */
const [blue, ground] = ['#0151ca', '#f0f4f7']

/** The phone's status bar has the colour of the page on top. */
function useStatusBar(color: string) {
  const route = useRoute()
  useEffect(() => autorun(() => navigator.topPage === route && app.setStatusBar({ color })), [route, color])
}

/** A page with its title bar. The content is drawn one frame after the rest, so that the app responds to a tap at once. */
export const BasePage = observer(function BasePage(props: BasePageProps) {
  const { title, right, back, showBack = true, onBack, background, barBackground, barColor, top, bottom, fillsWindow, children } = props
  const route = useRoute()
  const isFrameDrawn = useNextFrameValue(true, navigator.routes[0] === route) // the first page never appears without its content
  // biome-ignore lint/correctness/useExhaustiveDependencies: the focus is lost when another button replaces the back arrow
  useEffect(() => void (isFrameDrawn && announcePage()), [isFrameDrawn, !back])
  useStatusBar(barBackground ?? (title === undefined ? (background ?? ground) : blue))
  return (
    <div className={styles.page} style={{ background }} data-fills-window={fillsWindow || undefined}>
      {title !== undefined && (
        <header className={styles.bar} style={{ background: barBackground, color: barColor }}>
          {showBack && (
            <button
              // Two elements, so that the second tap of a double tap on `back` does not hit the arrow that replaces `back`.
              key={back ? 'own' : 'arrow'}
              type="button"
              className={styles.back}
              aria-label={back ? undefined : '返回'}
              onClick={onBack ?? (() => navigator.back())}
            >
              {back ?? <BackIcon />}
            </button>
          )}
          <h1 aria-label={props.label} tabIndex={-1} className={styles.title}>
            {title}
          </h1>
          {right && <div className={styles.right}>{right}</div>}
        </header>
      )}
      {top}
      <main
        className={styles.content}
        inert={areFieldsLocked(route)}
        tabIndex={title === undefined ? -1 : undefined}
        aria-label={props.label}
      >
        {isFrameDrawn && children}
      </main>
      {bottom && <footer className={styles.bottom}>{bottom}</footer>}
    </div>
  )
})
