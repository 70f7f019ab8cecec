import { observer } from 'mobx-react-lite'
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { ElemType, type Message, MessageStatus } from '../../../platform/chat'
import { getDisplayName } from '../../core/displayName'
import { isWide } from '../../core/wideLayout'
import { chatGlobalModel } from '../../models/KitChatGlobalModel'
import { useChat } from '../ChatContext'
import { HoverBar } from '../menu/HoverBar'
import { MessageMenu } from '../menu/MessageMenu'
import { type MenuPosition, placeBesideMessage } from '../menu/menuPosition'
import { useLongPress } from '../menu/useLongPress'
import { SelectionBox } from '../multiSelect/SelectionBox'
import styles from './DefaultMessageRow.module.css'
import { DeliveryMarks } from './DeliveryMarks'
import { SenderAvatar } from './SenderAvatar'
import { sendFailureText } from './sendFailureText'

interface DefaultMessageRowProps {
  message: Message
  children: ReactNode
}

/** The row of a message: its content, and around it the sender, the menu, the checkbox and marks such as "已读". */
export const DefaultMessageRow = observer(function DefaultMessageRow({ message, children }: DefaultMessageRowProps) {
  const { multiSelectMode: isSelecting, toggleSelected } = useChat().model
  const { msgID, isSelf, groupID, elemType, localCustomInt, status } = message
  const row = useRef<HTMLDivElement>(null)
  const line = useRef<HTMLDivElement>(null)
  const content = useRef<HTMLDivElement>(null)
  const [menu, setMenu] = useState<MenuPosition | null>(null)
  const closeMenu = useCallback(() => setMenu(null), [])
  const [isHovered, setIsHovered] = useState(false)
  const [hasKeyboardFocus, setHasKeyboardFocus] = useState(false)
  const press = useLongPress((finger) => {
    if (isWide) return setIsHovered(true) // shows `HoverBar`, because a finger can't hover
    setMenu(placeBesideMessage(message, line.current!.getBoundingClientRect(), content.current!.getBoundingClientRect(), finger))
  })
  useEffect(() => {
    if (!isHovered) return
    const endHover = ({ target }: PointerEvent) => row.current!.contains(target as Node) || setIsHovered(false)
    window.addEventListener('pointerdown', endHover)
    return () => window.removeEventListener('pointerdown', endHover)
  }, [isHovered])
  useLayoutEffect(() => {
    // Selecting messages removes `HoverBar`. If it had the focus, the checkbox gets the focus now.
    if (isSelecting && hasKeyboardFocus && document.activeElement === document.body) row.current!.querySelector('input')!.focus()
  }, [isSelecting, hasKeyboardFocus])
  const failure = status === MessageStatus.failed && sendFailureText(chatGlobalModel.failures.get(msgID))
  const isUnplayed = elemType === ElemType.sound && !isSelf && localCustomInt !== 1
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only shows the bar
    <div
      ref={row}
      className={styles.row}
      data-selecting={isSelecting || undefined}
      onMouseEnter={() => isWide && setIsHovered(true)}
      onMouseLeave={() => isWide && setIsHovered(false)}
      onKeyUp={({ key }) => key === 'Tab' && setHasKeyboardFocus(true)} // not `onFocus`: a page that closes returns the focus to this row
      onBlur={({ currentTarget, relatedTarget }) => currentTarget.contains(relatedTarget) || setHasKeyboardFocus(false)}
    >
      {isSelecting && <SelectionBox message={message} content={content} />}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the box beside it does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the box beside it does the same */}
      <div
        ref={line}
        className={styles.line}
        data-own={isSelf || undefined}
        onClick={isSelecting ? () => toggleSelected(msgID) : undefined}
      >
        <SenderAvatar message={message} />
        <div className={styles.said}>
          {groupID && !isSelf && <p className={styles.name}>{getDisplayName(message)}</p>}
          <div className={styles.marked}>
            <div ref={content} className={styles.content} inert={isSelecting} {...press}>
              {children}
            </div>
            {isUnplayed && <span className={styles.unheard} role="img" aria-label="未播放" />}
            <div className={styles.marks} inert={isSelecting}>
              {(isWide || hasKeyboardFocus) && (
                <div className={styles.bar} data-wide={isWide || undefined}>
                  {(isHovered || hasKeyboardFocus) && !isSelecting && <HoverBar message={message} onOpenMenu={setMenu} />}
                </div>
              )}
              {isSelf && <DeliveryMarks message={message} />}
            </div>
          </div>
          {failure && <p className={styles.failure}>{failure}</p>}
        </div>
      </div>
      {menu && <MessageMenu message={message} position={menu} onClose={closeMenu} />}
    </div>
  )
})
