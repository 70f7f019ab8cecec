import { type PointerEvent, type ReactNode, useEffect, useRef } from 'react'
import { TapButton } from '../buttons/TapButton'
import { useScroller } from './PullRefreshWidget'
import styles from './SwipeRow.module.css'

export interface SwipeAction {
  label: string
  /** Shown above the label. */
  icon?: ReactNode
  background?: string
  onAction: () => Promise<unknown>
}

interface SwipeRowProps {
  actions: SwipeAction[]
  /** CSS width of the actions. Default: half of the row, or 77% for more than two actions. */
  width?: string
  children: ReactNode
}

/** A row that can be swiped aside to show actions. The browser scrolls it, so that long lists of such rows stay fast. */
export function SwipeRow({ actions, width, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null)
  const scroller = useScroller()
  const removeCloseListeners = useRef(() => {})
  useEffect(() => () => removeCloseListeners.current(), [])

  const isOpen = () => row.current!.scrollLeft > 1
  const close = () => row.current?.scrollTo({ left: 0, behavior: 'smooth' })

  /** Closes an open row when the list scrolls, or when something else is touched. */
  const settle = () => {
    removeCloseListeners.current()
    if (!isOpen()) return
    const closeListeners = new AbortController()
    removeCloseListeners.current = () => closeListeners.abort()
    scroller?.addEventListener('scroll', close, { signal: closeListeners.signal, passive: true })
    document.addEventListener('pointerdown', ({ target }) => !row.current?.contains(target as Node) && close(), {
      signal: closeListeners.signal,
    })
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: its content can be focused
    <div
      ref={row}
      className={styles.row}
      onScrollEnd={settle}
      // Closes the row if the keyboard focuses its content. A tap must not close the row yet: `onClickCapture` has to find it open.
      onFocus={({ target }) => target.matches(`.${styles.content} :focus-visible`) && close()}
      onBlur={({ currentTarget, relatedTarget }) => currentTarget.contains(relatedTarget) || close()}
      onClickCapture={(event) => {
        const isOnRow = (event.target as Element).closest(`.${styles.content}`)
        if (!isOnRow || !isOpen() || event.detail === 0) return // `detail` is 0 for a key press, which is meant for the focused element
        event.stopPropagation()
        close()
      }}
      {...useMouseDrag()}
    >
      <div className={styles.content}>{children}</div>
      <div className={styles.actions} data-many={actions.length > 2 || undefined} style={{ flexBasis: width }}>
        {actions.map(({ label, icon, background, onAction }, index) => (
          <TapButton
            // biome-ignore lint/suspicious/noArrayIndexKey: the label may change, but the button stays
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

/** Scrolls the row with the mouse. For fingers, the browser does this. */
function useMouseDrag() {
  const dragOrigin = useRef<number | null>(null)
  return {
    onPointerDown({ pointerType, clientX, currentTarget }: PointerEvent) {
      if (pointerType === 'mouse') dragOrigin.current = clientX + currentTarget.scrollLeft
    },
    onPointerMove({ clientX, currentTarget, pointerId }: PointerEvent<HTMLElement>) {
      if (dragOrigin.current === null || Math.abs(dragOrigin.current - clientX - currentTarget.scrollLeft) < 4) return
      currentTarget.setPointerCapture(pointerId)
      currentTarget.style.scrollSnapType = 'none'
      currentTarget.scrollLeft = dragOrigin.current - clientX
    },
    onPointerUp({ currentTarget }: PointerEvent<HTMLElement>) {
      dragOrigin.current = null
      currentTarget.style.scrollSnapType = ''
    },
  }
}
