import { useEffect, useRef, useState } from 'react'
import { stopStream } from '../../recorder/startRecording'
import { wait } from '../../wait'

const constraintsFor = (facingMode: string): MediaStreamConstraints => ({
  audio: true,
  video: { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } },
})

/** Without access to a microphone, the camera can still take photos and silent videos. */
const openCamera = (facingMode: string) =>
  navigator.mediaDevices
    .getUserMedia(constraintsFor(facingMode))
    .catch(() => navigator.mediaDevices.getUserMedia({ ...constraintsFor(facingMode), audio: false }))

/** Resolves when the previous camera is off. Many phones can't open two cameras, or have no microphone for the second. */
let lastCameraOff = Promise.resolve()
/** Longest wait for the previous camera, which may never respond. */
const maxWaitMs = 1000

/** Shows one of the phone's cameras, first the rear one. */
export function useCamera() {
  const view = useRef<HTMLVideoElement>(null)
  /** Setting a new object opens a camera, even if `facing` stays the same. */
  const [request, setRequest] = useState({ facing: 'environment' })
  const [stream, setStream] = useState<MediaStream>()
  const [hasFailed, setFailed] = useState(false)

  useEffect(() => {
    const pendingStream = Promise.race([lastCameraOff, wait(maxWaitMs)]).then(() => openCamera(request.facing))
    let isCurrent = true
    pendingStream.then(
      (newStream) => isCurrent && setStream(newStream),
      () => isCurrent && setFailed(true),
    )
    return () => {
      isCurrent = false
      setStream(undefined)
      setFailed(false)
      lastCameraOff = pendingStream.then(stopStream, () => {})
    }
  }, [request])

  // Turns the camera off in the background. Opens it again afterwards, and also after another app has taken it.
  useEffect(() => {
    const track = stream?.getVideoTracks()[0]
    const check = () => {
      if (document.hidden) stopStream(stream)
      else if (track?.readyState !== 'live' || track.muted) setRequest((previous) => ({ ...previous }))
    }
    if (document.hidden) check()
    for (const event of ['ended', 'mute']) track?.addEventListener(event, check)
    document.addEventListener('visibilitychange', check)
    return () => {
      for (const event of ['ended', 'mute']) track?.removeEventListener(event, check)
      document.removeEventListener('visibilitychange', check)
    }
  }, [stream])

  useEffect(() => {
    // Only for a new stream, because every assignment fires `emptied`, which hides the shutter.
    if (view.current) view.current.srcObject = stream ?? null
  }, [stream])

  return { view, stream, hasFailed, turnRound: () => setRequest({ facing: request.facing === 'user' ? 'environment' : 'user' }) }
}
