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
  const [facing, setFacing] = useState('environment')
  const [stream, setStream] = useState<MediaStream>()
  const [hasFailed, setFailed] = useState(false)

  useEffect(() => {
    const opening = openCamera(facing)
    let isCurrent = true
    opening.then(
      (opened) => isCurrent && setStream(opened),
      () => isCurrent && setFailed(true),
    )
    return () => {
      isCurrent = false
      setStream(undefined)
      void opening.then(switchOff, () => {})
    }
  }, [facing])

  useEffect(() => {
    if (view.current) view.current.srcObject = stream ?? null // which empties the picture, also when it is the same
  }, [stream])

  return { view, stream, hasFailed, turnRound: () => setFacing(facing === 'user' ? 'environment' : 'user') }
}
