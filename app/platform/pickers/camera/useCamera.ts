import { useEffect, useRef, useState } from 'react'
import { switchOff } from '../../recorder/record'

const wanted = (facingMode: string): MediaStreamConstraints => ({
  audio: true,
  video: { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } },
})

/** Without a microphone the camera still takes photos and silent videos. */
const openCamera = (facingMode: string) =>
  navigator.mediaDevices
    .getUserMedia(wanted(facingMode))
    .catch(() => navigator.mediaDevices.getUserMedia({ ...wanted(facingMode), audio: false }))

/** The picture of one of the phone's cameras, the rear one first. */
export function useCamera() {
  const view = useRef<HTMLVideoElement>(null)
  /** Each new one opens a camera, also the same again. */
  const [wish, setWish] = useState({ facing: 'environment' })
  const [stream, setStream] = useState<MediaStream>()
  const [hasFailed, setFailed] = useState(false)

  useEffect(() => {
    const opening = openCamera(wish.facing)
    let isCurrent = true
    opening.then(
      (opened) => isCurrent && setStream(opened),
      () => isCurrent && setFailed(true),
    )
    return () => {
      isCurrent = false
      setStream(undefined)
      setFailed(false)
      void opening.then(switchOff, () => {})
    }
  }, [wish])

  // Another app can take the camera away: its picture ends, or turns black.
  useEffect(() => {
    const track = stream?.getVideoTracks()[0]
    const check = () => document.hidden || (track?.readyState === 'live' && !track.muted) || setWish((before) => ({ ...before }))
    for (const event of ['ended', 'mute']) track?.addEventListener(event, check)
    document.addEventListener('visibilitychange', check)
    return () => {
      for (const event of ['ended', 'mute']) track?.removeEventListener(event, check)
      document.removeEventListener('visibilitychange', check)
    }
  }, [stream])

  useEffect(() => {
    if (view.current) view.current.srcObject = stream ?? null // which empties the picture, also when it is the same
  }, [stream])

  return { view, stream, hasFailed, turnRound: () => setWish({ facing: wish.facing === 'user' ? 'environment' : 'user' }) }
}
