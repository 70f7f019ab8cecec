import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type CSSProperties, type ReactNode, useEffect, useState } from 'react'
import KeyboardIcon from '~icons/ph/keyboard'
import MoreIcon from '~icons/ph/plus-circle'
import FaceIcon from '~icons/ph/smiley'
import VoiceIcon from '~icons/ph/speaker-simple-high'
import { askPermission } from '../../../ui/permissions/askPermission'
import { useChat } from '../ChatContext'
import { SendSoundMessage } from '../recording/SendSoundMessage'
import { ChatTextField } from './ChatTextField'
import { InputStickers } from './InputStickers'
import styles from './KitTextFieldLayoutNarrow.module.css'
import { keyboard } from './keyboard'
import { MorePanel } from './MorePanel'
import { sendInputText } from './sendInputText'

/** The input on phones: a row with the text field, and below it the keyboard, the stickers or the panel with further actions. */
export const KitTextFieldLayoutNarrow = observer(function KitTextFieldLayoutNarrow() {
  const chat = useChat()
  const { model } = chat
  const { input, panel } = model
  const [isVoice, setIsVoice] = useState(false)

  useEffect(
    () =>
      reaction(
        () => input.isFocused,
        (isFocused) => {
          keyboard.expect(isFocused)
          if (isFocused) model.panel = null
        },
      ),
    [model, input],
  )
  useEffect(
    () =>
      reaction(
        () => input.isFocusPending,
        (isPending) => isPending && setIsVoice(false),
      ),
    [input],
  )

  const startWriting = () => {
    keyboard.expect(true)
    model.scrollToLatestRequested.fire()
  }
  const toggleVoice = async () => {
    if (isVoice) return input.focus()
    if (!(await askPermission('microphone'))) return
    model.hideAllPanel()
    setIsVoice(true)
  }
  const openPanel = (newPanel: 'sticker' | 'more') => {
    input.blur()
    setIsVoice(false)
    model.panel = newPanel
    model.scrollToLatestRequested.fire()
  }
  const toggleStickers = () => (panel === 'sticker' ? input.focus() : openPanel('sticker'))
  const toggleMore = () => (panel === 'more' ? model.hideAllPanel() : openPanel('more'))

  return (
    <>
      <div className={styles.bar}>
        <button type="button" aria-label={isVoice ? '键盘' : '语音'} onClick={toggleVoice}>
          {isVoice ? <KeyboardIcon /> : <VoiceIcon />}
        </button>
        <div className={styles.field}>{isVoice ? <SendSoundMessage /> : <ChatTextField input={input} onTap={startWriting} />}</div>
        <button type="button" aria-label={panel === 'sticker' ? '键盘' : '表情'} onClick={toggleStickers}>
          {panel === 'sticker' ? <KeyboardIcon /> : <FaceIcon />}
        </button>
        {/* The keys make two elements of these buttons, so that `AppRoot` ignores the second tap of a double tap on "发送". */}
        {input.isEmpty ? (
          <button key="more" type="button" aria-label="更多" aria-expanded={panel === 'more'} onClick={toggleMore}>
            <MoreIcon />
          </button>
        ) : (
          <button key="send" type="button" className={styles.send} onMouseDown={keepFocus} onClick={() => sendInputText(model)}>
            发送
          </button>
        )}
      </div>
      <PanelArea>
        <Panel isOpen={panel === 'sticker'}>
          <InputStickers chat={chat} />
        </Panel>
        <Panel isOpen={panel === 'more'}>
          <MorePanel />
        </Panel>
      </PanelArea>
    </>
  )
})

const keepFocus = (event: { preventDefault(): void }) => event.preventDefault()

/**
 * The area below the text field. It contains a panel, or reserves space for a keyboard that is about to appear. Its height and that
 * of the visible keyboard are animated as one sum, so that the text field never jumps.
 */
const PanelArea = observer(function PanelArea({ children }: { children: ReactNode }) {
  const { model } = useChat()
  const { fullHeight, isOpening, height } = keyboard
  const style = { '--full': `${fullHeight}px`, '--keyboard': `${height}px` } as CSSProperties
  const areaContent = isOpening ? 'keyboard' : model.panel ? 'panel' : model.input.isLong ? 'longText' : 'nothing'
  return (
    <div className={styles.below} data-holds={areaContent} style={style}>
      {children}
    </div>
  )
})

/** Mounted when first opened, and then kept with its scroll position. Stays visible until the closing animation has ended. */
function Panel({ isOpen, children }: { isOpen: boolean; children: ReactNode }) {
  const [wasOpen, setWasOpen] = useState(false)
  if (isOpen && !wasOpen) setWasOpen(true)
  return (
    (isOpen || wasOpen) && (
      <div className={styles.panel} data-open={isOpen} inert={!isOpen}>
        {children}
      </div>
    )
  )
}
