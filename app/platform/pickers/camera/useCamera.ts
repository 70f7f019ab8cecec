import { useEffect, useRef, useState } from 'react'
import { switchOff } from '../../recorder/record'
import { wait } from '../../wait'

const wanted = (facingMode: string): MediaStreamConstraints => ({
  audio: true,
  video: { facingMode, width: { ideal: 1920 }, height: { ideal: 1080 } },
})

/** Without a microphone the camera still takes photos and silent videos. */
const openCamera = (facingMode: string) =>
  navigator.mediaDevices
    .getUserMedia(wanted(facingMode))
    .catch(() => navigator.mediaDevices.getUserMedia({ ...wanted(facingMode), audio: false }))

/** Many phones open no camera beside another one, or give it no microphone. */
let lastIsOff = Promise.resolve()
/** For one that never answers. */
const patienceMs = 1000

/** The picture of one of the phone's cameras, the rear one first. */
export function useCamera() {
  const view = useRef<HTMLVideoElement>(null)
  /** Each new one opens a camera, also the same again. */
  const [wish, setWish] = useState({ facing: 'environment' })
  const [stream, setStream] = useState<MediaStream>()
  const [hasFailed, setFailed] = useState(false)

  useEffect(() => {
    const opening = Promise.race([lastIsOff, wait(patienceMs)]).then(() => openCamera(wish.facing))
    let isCurrent = true
    opening.then(
      (opened) => isCurrent && setStream(opened),
      () => isCurrent && setFailed(true),
    )
    return () => {
      isCurrent = false
      setStream(undefined)
      setFailed(false)
      lastIsOff = opening.then(switchOff, () => {})
    }
  }, [wish])

  // In the background it is off. Another app can take it away too: its picture ends, or turns black.
  useEffect(() => {
    const track = stream?.getVideoTracks()[0]
    const check = () => {
      if (document.hidden) switchOff(stream)
      else if (track?.readyState !== 'live' || track.muted) setWish((before) => ({ ...before }))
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
    if (view.current) view.current.srcObject = stream ?? null // which empties the picture, also when it is the same
  }, [stream])

  return { view, stream, hasFailed, turnRound: () => setWish({ facing: wish.facing === 'user' ? 'environment' : 'user' }) }
}
