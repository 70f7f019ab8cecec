import { observer } from 'mobx-react-lite'
import { type PointerEvent, useEffect, useState } from 'react'
import { app } from '../../../platform/app'
import { useChat } from '../ChatContext'
import { RecordingOverlay } from './RecordingOverlay'
import styles from './SendSoundMessage.module.css'
import { VoiceRecording } from './VoiceRecording'

/**
 * If the finger is further than this from the top of the button, lifting it cancels the message. At least 60 px, so that a finger on
 * the button never cancels.
 */
const cancelDistance = () => Math.max(60, window.innerHeight / 2 - 240)

/** A button that records a voice message while it is held, and sends it on release. */
export const SendSoundMessage = observer(function SendSoundMessage() {
  const { model } = useChat()
  const [recording] = useState(() => new VoiceRecording((path, seconds) => void model.sendSoundMessage(path, seconds)))
  useEffect(() => () => void recording.cancel(), [recording])
  useEffect(() => app.onLeaving(() => void recording.cancel()), [recording]) // the button can't be held while the app is hidden

  const handlePointerDown = ({ currentTarget, pointerId, isPrimary }: PointerEvent<HTMLButtonElement>) => {
    if (!isPrimary) return
    currentTarget.setPointerCapture(pointerId)
    void recording.hold()
  }
  const handlePointerMove = ({ currentTarget, clientY }: PointerEvent) => {
    recording.isLeaving = Math.abs(clientY - currentTarget.getBoundingClientRect().top) > cancelDistance()
  }
  return (
    <>
      <button
        type="button"
        className={styles.button}
        data-recording={recording.isRecording || undefined}
        onPointerDown={handlePointerDown}
        onPointerMove={handlePointerMove}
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
