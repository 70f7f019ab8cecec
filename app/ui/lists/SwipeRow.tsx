import { type PointerEvent, type ReactNode, useEffect, useRef } from 'react'
import { TapButton } from '../buttons/TapButton'
import { useScroller } from './PullRefreshWidget'
import styles from './SwipeRow.module.css'

export interface SwipeAction {
  label: string
  /** Above the label. */
  icon?: ReactNode
  background?: string
  onAction: () => Promise<unknown>
}

interface SwipeRowProps {
  actions: SwipeAction[]
  /** How much of the row they uncover, where it is not half of it. */
  width?: string
  children: ReactNode
}

/**
 * A row that a finger slides aside, to uncover what can be done with it. The browser moves it, so that a long list of such
 * rows weighs no more than one of plain ones.
 */
export function SwipeRow({ actions, width, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null)
  const list = useScroller()
  const stopWaiting = useRef(() => {})
  useEffect(() => () => stopWaiting.current(), [])

  const isOpen = () => row.current!.scrollLeft > 1
  const close = () => row.current?.scrollTo({ left: 0, behavior: 'smooth' })

  /** An open row closes when the list scrolls, and when something else is touched. */
  const settle = () => {
    stopWaiting.current()
    if (!isOpen()) return
    const waiting = new AbortController()
    stopWaiting.current = () => waiting.abort()
    list?.addEventListener('scroll', close, { signal: waiting.signal, passive: true })
    document.addEventListener('pointerdown', ({ target }) => !row.current?.contains(target as Node) && close(), { signal: waiting.signal })
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: what lies in it has the focus
    <div
      ref={row}
      className={styles.row}
      onScrollEnd={settle}
      // A keyboard opens it for its actions alone. A finger's focus does nothing here: its tap on an open row is still to come.
      onFocus={({ target }) => target.matches(`.${styles.content} :focus-visible`) && close()}
      onBlur={({ currentTarget, relatedTarget }) => currentTarget.contains(relatedTarget) || close()}
      onClickCapture={(event) => {
        const isOnRow = (event.target as Element).closest(`.${styles.content}`)
        if (!isOnRow || !isOpen() || event.detail === 0) return // a key's click is meant for what has the focus
        event.stopPropagation()
        close()
      }}
      {...useMouseDrag()}
    >
      <div className={styles.content}>{children}</div>
      <div className={styles.actions} data-many={actions.length > 2 || undefined} style={{ flexBasis: width }}>
        {actions.map(({ label, icon, background, onAction }, index) => (
          <TapButton
            // biome-ignore lint/suspicious/noArrayIndexKey: a label changes with what it does, its button stays
            key={index}
            style={{ background }}
            onTap={() => {
              close()
              return onAction()
            }}
          >
            {icon}
            {label}
          </TapButton>
        ))}
      </div>
    </div>
  )
}

/** What the browser does for a finger. */
function useMouseDrag() {
  const from = useRef<number | null>(null)
  return {
    onPointerDown({ pointerType, clientX, currentTarget }: PointerEvent) {
      if (pointerType === 'mouse') from.current = clientX + currentTarget.scrollLeft
    },
    onPointerMove({ clientX, currentTarget, pointerId }: PointerEvent<HTMLElement>) {
      if (from.current === null || Math.abs(from.current - clientX - currentTarget.scrollLeft) < 4) return
      currentTarget.setPointerCapture(pointerId)
      currentTarget.style.scrollSnapType = 'none'
      currentTarget.scrollLeft = from.current - clientX
    },
    onPointerUp({ currentTarget }: PointerEvent<HTMLElement>) {
      from.current = null
      currentTarget.style.scrollSnapType = ''
    },
  }
}
