import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type PointerEvent, useEffect, useLayoutEffect, useRef } from 'react'
import MicrophoneIcon from '~icons/ph/microphone-fill'
import { createTopRouteCheck, navigator } from '../../../core/pages/navigator'
import { Overlay } from '../../../ui/overlays/Overlay'
import { askPermission } from '../../../ui/permissions/askPermission'
import styles from './showVoiceInput.module.css'
import type { VoiceInput } from './VoiceInput'

const bars = [1, 2, 3, 4, 5, 6, 7, 8, 9]

/** Opens a sheet that converts speech to text. The user can edit the text and send it. */
export async function showVoiceInput(voiceInput: VoiceInput) {
  const isOnTop = createTopRouteCheck()
  if (!(await askPermission('microphone')) || !isOnTop()) return
  voiceInput.moveTextToInput() // an earlier sheet may still be waiting for its last words
  const sheet = navigator.show(
    <Overlay
      className={styles.ground}
      slides
      card={{ className: styles.panel }}
      closing="free"
      label="语音输入"
      onLeave={() => sheet.close()}
      content={() => <Dictation voiceInput={voiceInput} onSend={() => sheet.close()} />}
    />,
  )
  void sheet.closed.then(() => when(() => !voiceInput.isRecognizing)).then(voiceInput.moveTextToInput)
}

const Dictation = observer(function Dictation({ voiceInput, onSend }: { voiceInput: VoiceInput; onSend: () => void }) {
  const { text, isRecording, canSend, recordStart, recordEnd, write, clear, send } = voiceInput
  useEffect(() => () => void recordEnd(), [recordEnd])

  const field = useRef<HTMLTextAreaElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the newest words
  useLayoutEffect(() => {
    if (isRecording) field.current!.scrollTop = field.current!.scrollHeight
  }, [isRecording, text])

  const press = ({ currentTarget, pointerId, isPrimary }: PointerEvent<HTMLButtonElement>) => {
    if (!isPrimary) return
    currentTarget.setPointerCapture(pointerId)
    void recordStart()
  }
  const sendAndClose = () => {
    onSend()
    void send()
  }
  return (
    <>
      {isRecording && (
        <span className={styles.level} role="status" aria-label="正在听">
          {bars.map((bar) => (
            <i key={bar} />
          ))}
        </span>
      )}
      <textarea
        ref={field}
        className={styles.text}
        aria-label="语音文字"
        placeholder="请按住说话"
        enterKeyHint="done"
        readOnly={isRecording}
        value={text}
        onChange={({ target }) => write(target.value)}
      />
      <div className={styles.bottom}>
        {canSend && (
          <button type="button" className={styles.clear} onClick={clear}>
            清空
          </button>
        )}
        <button
          type="button"
          className={styles.microphone}
          aria-label="按住说话"
          aria-pressed={isRecording}
          onPointerDown={press}
          onPointerUp={recordEnd}
          onPointerCancel={recordEnd}
          onKeyDown={({ key, repeat }) => key === ' ' && !repeat && recordStart()}
          onKeyUp={recordEnd}
          onBlur={recordEnd}
          onContextMenu={(event) => event.preventDefault()}
        >
          <MicrophoneIcon />
        </button>
        {canSend && (
          <button type="button" className={styles.send} onClick={sendAndClose}>
            发送
          </button>
        )}
      </div>
    </>
  )
})
