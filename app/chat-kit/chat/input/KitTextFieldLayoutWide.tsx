import { observer } from 'mobx-react-lite'
import { type KeyboardEvent, type MouseEvent, useEffect, useMemo, useState } from 'react'
import HistoryIcon from '~icons/ph/clock-counter-clockwise'
import FileIcon from '~icons/ph/folder'
import PhotoIcon from '~icons/ph/image'
import FaceIcon from '~icons/ph/smiley'
import VideoIcon from '~icons/ph/video-camera'
import type { Member } from '../../../platform/chat'
import { isComposingKey } from '../../../ui/fields/isComposingKey'
import { showMessageHistory } from '../../search/showMessageHistory'
import { showPopupWindow } from '../../widgets/showPopupWindow'
import { useChat } from '../ChatContext'
import { sendFromFiles, sendFromGallery } from '../sendingFiles/pickMedia'
import { AtMemberPanel } from './AtMemberPanel'
import { ChatTextField } from './ChatTextField'
import { InputStickers } from './InputStickers'
import styles from './KitTextFieldLayoutWide.module.css'
import { findMentionableMembers, nameInMentions } from './mentions'
import { sendInputText } from './sendInputText'

const stickerWindowSize = { width: 350, height: 400 }

/** On wide screens: a bar of tools above a large field. Enter sends, and with Shift begins a new line. */
export const KitTextFieldLayoutWide = observer(function KitTextFieldLayoutWide() {
  const chat = useChat()
  const { model, host } = chat
  const { input } = model
  useEffect(input.focus, [])

  const showStickers = ({ currentTarget }: MouseEvent) => {
    const { left, top } = currentTarget.getBoundingClientRect()
    const popup = showPopupWindow((close) => <InputStickers chat={chat} onAdded={close} />, {
      ...stickerWindowSize,
      offset: { x: left, y: top - stickerWindowSize.height - 8 },
      isDarkBackground: false,
    })
    void popup.closed.then(input.focus)
  }
  const tools = [
    { label: '表情', Icon: FaceIcon, onClick: showStickers },
    { label: '文件', Icon: FileIcon, onClick: () => sendFromFiles(model) },
    { label: '图片', Icon: PhotoIcon, onClick: () => sendFromGallery(model, host.editOnTap) },
    { label: '视频', Icon: VideoIcon, onClick: () => sendFromGallery(model, host.editOnTap) },
    { label: '消息历史', Icon: HistoryIcon, onClick: () => showMessageHistory(model) },
  ]
  return (
    <div className={styles.wide}>
      <div className={styles.tools} role="toolbar" aria-label="工具">
        {tools.map(({ label, Icon, onClick }) => (
          <button key={label} type="button" title={label} aria-label={label} onClick={onClick}>
            <Icon />
          </button>
        ))}
      </div>
      <FieldWithMentions />
    </div>
  )
})

/** The text field, and above it the members that match the name being typed after "@". */
const FieldWithMentions = observer(function FieldWithMentions() {
  const { model } = useChat()
  const { input, group } = model
  const word = group && input.isFocused ? /@([^@]*)$/.exec(input.textBeforeCursor)?.[1] : undefined
  const members = useMemo(() => (word === undefined || !group ? [] : findMentionableMembers(word, group)), [word, group, group?.members])
  const [highlighted, setHighlighted] = useState({ word, index: 0 })
  const activeAtIndex = highlighted.word === word ? highlighted.index : 0
  const moveHighlight = (step: number) => setHighlighted({ word, index: (activeAtIndex + members.length + step) % members.length })
  const [dismissedText, setDismissedText] = useState<string>()
  const isOpen = members.length > 0 && dismissedText !== input.textBeforeCursor

  const choose = (member: Member) => input.mention(nameInMentions(member), member.userID, `@${word}`)
  const keyActions: Record<string, () => unknown> = {
    ...(isOpen && {
      ArrowDown: () => moveHighlight(1),
      ArrowUp: () => moveHighlight(-1),
      Escape: () => setDismissedText(input.textBeforeCursor),
    }),
    Enter: () => (isOpen ? choose(members[activeAtIndex]!) : sendInputText(model)),
  }
  const handleKey = (event: KeyboardEvent) => {
    const action = keyActions[event.key]
    if (!action || event.shiftKey || isComposingKey(event.nativeEvent)) return
    event.preventDefault()
    event.stopPropagation()
    action()
  }
  return (
    <div className={styles.writing} onKeyDownCapture={handleKey}>
      {isOpen && <AtMemberPanel members={members} activeAtIndex={activeAtIndex} left={measureLeft(`@${word}`)} onChoose={choose} />}
      <ChatTextField input={input} />
    </div>
  )
})

/** Distance between the word before the cursor and the left edge of the text field. */
function measureLeft(word: string): number {
  const selection = window.getSelection()
  const { anchorNode, anchorOffset } = selection ?? {}
  const field = anchorNode?.parentElement?.closest('[role=textbox]')
  if (!anchorNode || !field || !anchorOffset || anchorOffset < word.length) return 0
  const range = document.createRange()
  range.setStart(anchorNode, anchorOffset - word.length)
  return range.getBoundingClientRect().left - field.getBoundingClientRect().left
}
