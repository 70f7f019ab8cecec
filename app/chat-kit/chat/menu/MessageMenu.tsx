import { type CSSProperties, useLayoutEffect, useRef } from 'react'
import { app } from '../../../platform/app'
import type { Message } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import { KitMessageTooltip } from './KitMessageTooltip'
import styles from './MessageMenu.module.css'
import type { MenuPosition } from './menuPosition'

interface MessageMenuProps {
  message: Message
  position: MenuPosition
  onClose: () => void
}

/**
 * The menu of a message, above everything else. The page below keeps the focus, so that the keyboard stays open. Tapping outside,
 * the back key and rotating the phone close the menu.
 */
export function MessageMenu({ message, position, onClose }: MessageMenuProps) {
  const { content, side, inset, opens, y, arrow } = position
  const isBeside = arrow !== undefined
  const { model } = useChat()
  const { msgID } = message
  const backdrop = useRef<HTMLDivElement>(null)
  /** True once the menu was touched. Until then, a click of the finger only ends the long press that has opened the menu. */
  const isPressed = useRef(false)
  useLayoutEffect(() => {
    const menu = backdrop.current!
    const opener = document.activeElement as HTMLElement
    menu.showPopover()
    if (opener.matches('[role=toolbar] :focus-visible')) menu.querySelector('button')!.focus()
    const closeByEscape = ({ key }: KeyboardEvent) => key === 'Escape' && onClose()
    const ignoreLongPress = (event: MouseEvent) => !isPressed.current && event.detail > 0 && event.stopPropagation()
    window.addEventListener('keydown', closeByEscape)
    window.addEventListener('click', ignoreLongPress, true)
    window.addEventListener('resize', onClose) // otherwise the menu would no longer be beside its message
    const removeBackHandler = app.onBack(() => {
      onClose()
      return true
    })
    return () => {
      if (menu.contains(document.activeElement)) opener.focus()
      window.removeEventListener('keydown', closeByEscape)
      window.removeEventListener('click', ignoreLongPress, true)
      window.removeEventListener('resize', onClose)
      removeBackHandler()
    }
  }, [onClose])
  useLayoutEffect(() => {
    model.menuMsgId = msgID
    return () => {
      model.menuMsgId = ''
    }
  }, [model, msgID])
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the back key does the same
    // biome-ignore lint/a11y/useKeyWithClickEvents: the back key does the same
    <div
      ref={backdrop}
      popover="manual"
      className={styles.ground}
      style={{ '--inset': `${inset}px`, '--y': `${y}px`, '--arrow': `${arrow}px` } as CSSProperties}
      data-side={side}
      data-opens={opens}
      data-beside={isBeside || undefined}
      onPointerDownCapture={() => {
        isPressed.current = true
      }}
      onMouseDown={(event) => event.preventDefault()}
      onClick={({ target, currentTarget }) => target === currentTarget && onClose()}
    >
      <div className={styles.place}>
        <KitMessageTooltip
          message={message}
          content={content}
          emoji={opens === 'down' && isBeside ? 'above' : 'below'}
          onCloseTooltip={onClose}
        />
      </div>
    </div>
  )
}
