import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { type Recording, startRecording } from '../../recorder/startRecording'
import styles from './CameraScreen.module.css'

interface ShutterProps {
  stream: MediaStream
  minSeconds: number
  maxSeconds: number
  onTap(): void
  onVideo(video: Blob): void
}

const longPressMs = 400

/** A tap takes a photo. Holding the button records a video. */
export function Shutter({ stream, minSeconds, maxSeconds, onTap, onVideo }: ShutterProps) {
  const [isRecording, setRecording] = useState(false)
  const recording = useRef<Recording & { startedAt: number }>(null)
  const timer = useRef(0)

  const schedule = (ms: number, action: () => void) => {
    clearTimeout(timer.current)
    timer.current = window.setTimeout(action, ms)
  }
  const start = () => {
    const newRecording = startRecording(stream, 'video')
    recording.current = { ...newRecording, startedAt: Date.now() }
    setRecording(true)
    schedule(maxSeconds * 1000, newRecording.stop)
    void newRecording.whole.then(onVideo)
  }
  const release = ({ type }: PointerEvent) => {
    if (recording.current) return schedule(recording.current.startedAt + minSeconds * 1000 - Date.now(), recording.current.stop)
    clearTimeout(timer.current)
    if (type === 'pointerup') onTap() // not after `pointercancel`: if the phone was locked, the photo would be black
  }
  useEffect(() => () => clearTimeout(timer.current), [])

  return (
    <button
      type="button"
      className={styles.shutter}
      aria-label="轻触拍照，长按摄像"
      data-recording={isRecording}
      onPointerDown={(event) => {
        event.currentTarget.setPointerCapture(event.pointerId)
        if (!recording.current) schedule(longPressMs, start)
      }}
      onPointerUp={release}
      onPointerCancel={release}
      onContextMenu={(event) => event.preventDefault()}
    >
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <circle cx="50" cy="50" r="46" pathLength="1" style={{ transitionDuration: `${maxSeconds}s` }} />
      </svg>
    </button>
  )
}
