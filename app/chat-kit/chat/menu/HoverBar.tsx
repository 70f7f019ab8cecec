import type { MouseEvent } from 'react'
import ReplyIcon from '~icons/ph/chat-centered-dots'
import MoreIcon from '~icons/ph/dots-three-bold'
import ForwardIcon from '~icons/ph/paper-plane-tilt'
import ReactIcon from '~icons/ph/smiley'
import { useMoveFocusOnUnmount } from '../../../core/pages/focus'
import type { Message } from '../../../platform/chat'
import { useChat } from '../ChatContext'
import { showForwardScreen } from '../forwarding/showForwardScreen'
import styles from './HoverBar.module.css'
import { isVoteMessage } from './menuItems'
import { type MenuPosition, placeBelowButton } from './menuPosition'
import { replyTo } from './replyTo'

interface HoverBarProps {
  message: Message
  onOpenMenu: (position: MenuPosition) => void
}

/** The actions for a message that has the keyboard focus or, on wide screens, is under the mouse. */
export function HoverBar({ message, onOpenMenu }: HoverBarProps) {
  const { model } = useChat()
  const bar = useMoveFocusOnUnmount()
  const openMenu =
    (content: 'reactions' | 'actions') =>
    ({ currentTarget }: MouseEvent) =>
      onOpenMenu(placeBelowButton(content, currentTarget.getBoundingClientRect()))
  const items = [
    { name: '表情回应', Icon: ReactIcon, onClick: openMenu('reactions') },
    { name: '回复', Icon: ReplyIcon, onClick: () => replyTo(model, message) },
    ...(isVoteMessage(message) ? [] : [{ name: '转发', Icon: ForwardIcon, onClick: () => void showForwardScreen(model, [message]) }]),
    { name: '更多', Icon: MoreIcon, onClick: openMenu('actions') },
  ]
  return (
    <div
      ref={bar}
      className={styles.bar}
      role="toolbar"
      aria-label="消息操作"
      onKeyDown={({ key, target }) => {
        const siblingKey = key === 'ArrowRight' ? 'nextElementSibling' : key === 'ArrowLeft' ? 'previousElementSibling' : null
        if (siblingKey) ((target as Element)[siblingKey] as HTMLElement | null)?.focus()
      }}
    >
      {items.map(({ name, Icon, onClick }, index) => (
        <button key={name} tabIndex={index ? -1 : 0} type="button" aria-label={name} onClick={onClick}>
          <Icon />
        </button>
      ))}
    </div>
  )
}
