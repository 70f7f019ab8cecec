import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import BackIcon from '~icons/ph/caret-left-bold'
import { app } from '../../platform/app'
import styles from './BasePage.module.css'
import { tellPlace } from './focus'
import { isHeld } from './hold'
import { useRoute } from './NavigatorView'
import { navigator } from './navigator'
import { useAfterPicture } from './useAfterPicture'

interface BasePageProps {
  /** Without one there is no title bar. */
  title?: ReactNode
  /** What the page is called by those who can't see it, where its title doesn't say so. */
  label?: string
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
  /** Above and below the content, where they stay while it scrolls. */
  top?: ReactNode
  bottom?: ReactNode
  /** On a wide screen it is not kept within the frame of a phone. */
  fillsWindow?: boolean
  children: ReactNode
}

/** The theme's blue and ground, which the phone does not know by their names. */
const [blue, ground] = ['#0151ca', '#f0f4f7']

/** The phone's status bar has the colour of the page on top. */
function useStatusBar(color: string) {
  const route = useRoute()
  useEffect(() => autorun(() => navigator.topPage === route && app.setStatusBar({ color })), [route, color])
}

/** The frame of a page: its title bar, and the room below it. It answers the tap at once; what it holds is drawn right after it. */
export const BasePage = observer(function BasePage(props: BasePageProps) {
  const { title, right, back, showBack = true, onBack, background, barBackground, barColor, top, bottom, fillsWindow, children } = props
  const route = useRoute()
  const isFramed = useAfterPicture(true, navigator.routes[0] === route) // the app itself begins with a whole page
  // biome-ignore lint/correctness/useExhaustiveDependencies: where another button takes the arrow's place, the focus goes
  useEffect(() => void (isFramed && tellPlace()), [isFramed, !back])
  useStatusBar(barBackground ?? (title === undefined ? (background ?? ground) : blue))
  return (
    <div className={styles.page} style={{ background }} data-fills-window={fillsWindow || undefined}>
      {title !== undefined && (
        <header className={styles.bar} style={{ background: barBackground, color: barColor }}>
          {showBack && (
            <button
              key={back ? 'own' : 'arrow'} // as another button it takes no second tap of a double tap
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
      <main className={styles.content} inert={isHeld(route)} tabIndex={title === undefined ? -1 : undefined} aria-label={props.label}>
        {isFramed && children}
      </main>
      {bottom && <footer className={styles.bottom}>{bottom}</footer>}
    </div>
  )
})
