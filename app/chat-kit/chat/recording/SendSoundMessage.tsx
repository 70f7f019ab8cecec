import { observer } from 'mobx-react-lite'
import { type PointerEvent, useEffect, useState } from 'react'
import { app } from '../../../platform/app'
import { useChat } from '../ChatContext'
import { RecordingOverlay } from './RecordingOverlay'
import styles from './SendSoundMessage.module.css'
import { VoiceRecording } from './VoiceRecording'

/** How far from the button a finger gives the message up. On low screens the button itself still sends. */
const cancelDistance = () => Math.max(60, window.innerHeight / 2 - 240)

/** Records for as long as it is held, and sends that when it is let go. */
export const SendSoundMessage = observer(function SendSoundMessage() {
  const { model } = useChat()
  const [recording] = useState(() => new VoiceRecording((path, seconds) => void model.sendSoundMessage(path, seconds)))
  useEffect(() => () => void recording.cancel(), [recording])
  useEffect(() => app.onLeaving(() => void recording.cancel()), [recording]) // no finger holds it there

  const press = ({ currentTarget, pointerId, isPrimary }: PointerEvent<HTMLButtonElement>) => {
    if (!isPrimary) return
    currentTarget.setPointerCapture(pointerId)
    void recording.hold()
  }
  const move = ({ currentTarget, clientY }: PointerEvent) => {
    recording.isLeaving = Math.abs(clientY - currentTarget.getBoundingClientRect().top) > cancelDistance()
  }
  return (
    <>
      <button
        type="button"
        className={styles.button}
        data-recording={recording.isRecording || undefined}
        onPointerDown={press}
        onPointerMove={move}
        onPointerUp={recording.release}
        onPointerCancel={recording.cancel}
        onKeyDown={({ key, repeat }) => key === ' ' && !repeat && recording.hold()}
        onKeyUp={recording.release}
        onBlur={recording.cancel}
        onContextMenu={(event) => event.preventDefault()}
      >
        按住说话
      </button>
      {recording.isRecording && <RecordingOverlay level={recording.level} isLeaving={recording.isLeaving} />}
    </>
  )
})
