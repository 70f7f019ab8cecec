import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type CSSProperties, type MouseEvent, type ReactNode, useEffect, useState } from 'react'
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
import { sendWritten } from './sendWritten'

/** On phones: one row, below which the keyboard, the stickers and everything else take turns. */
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
        () => input.isAwaited,
        (isAwaited) => isAwaited && setIsVoice(false),
      ),
    [input],
  )

  const write = () => {
    keyboard.expect(true)
    model.latestWanted.fire()
  }
  const speak = async () => {
    if (isVoice) return input.focus()
    if (!(await askPermission('microphone'))) return
    model.hideAllPanel()
    setIsVoice(true)
  }
  const open = (wanted: 'sticker' | 'more') => {
    input.blur()
    setIsVoice(false)
    model.panel = wanted
    model.latestWanted.fire()
  }
  const toggleStickers = () => (panel === 'sticker' ? input.focus() : open('sticker'))
  const toggleMore = ({ detail: taps }: MouseEvent) => {
    if (panel === 'more') model.hideAllPanel()
    else if (taps < 2) open('more') // a second one was meant for "发送", which stood there
  }

  return (
    <>
      <div className={styles.bar}>
        <button type="button" aria-label={isVoice ? '键盘' : '语音'} onClick={speak}>
          {isVoice ? <KeyboardIcon /> : <VoiceIcon />}
        </button>
        <div className={styles.field}>{isVoice ? <SendSoundMessage /> : <ChatTextField input={input} onTap={write} />}</div>
        <button type="button" aria-label={panel === 'sticker' ? '键盘' : '表情'} onClick={toggleStickers}>
          {panel === 'sticker' ? <KeyboardIcon /> : <FaceIcon />}
        </button>
        {input.isEmpty ? (
          <button type="button" aria-label="更多" aria-expanded={panel === 'more'} onClick={toggleMore}>
            <MoreIcon />
          </button>
        ) : (
          <button type="button" className={styles.send} onMouseDown={keepFocus} onClick={() => sendWritten(model)}>
            发送
          </button>
        )}
      </div>
      <Below>
        <Panel isOpen={panel === 'sticker'}>
          <InputStickers chat={chat} />
        </Panel>
        <Panel isOpen={panel === 'more'}>
          <MorePanel />
        </Panel>
      </Below>
    </>
  )
})

const keepFocus = (event: { preventDefault(): void }) => event.preventDefault()

/**
 * The room below the row. It is as high as what stands there, or as the part of the keyboard that is still to come: together
 * with what the keyboard has taken of the page, it only ever glides from one height to the next.
 */
const Below = observer(function Below({ children }: { children: ReactNode }) {
  const { model } = useChat()
  const { fullHeight, isComing, height } = keyboard
  const style = { '--full': `${fullHeight}px`, '--keyboard': `${height}px` } as CSSProperties
  const holds = isComing ? 'keyboard' : model.panel ? 'panel' : model.input.isLong ? 'longText' : 'nothing'
  return (
    <div className={styles.below} data-holds={holds} style={style}>
      {children}
    </div>
  )
})

/** Once opened, it stays as it was left, and in sight until something else has taken its place. */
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
