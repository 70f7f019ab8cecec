import { useEffect, useRef, useState } from 'react'
import { app, type Orientation } from '../../platform/app'
import type { VideoPlayer } from '../../platform/video'

const portrait: Orientation[] = ['portraitUp', 'portraitDown']
const landscape: Orientation[] = ['landscapeLeft', 'landscapeRight']

/** Shows the frame with the video and its controls in full screen, in the orientation that suits the video. */
export function useFullScreen(player: VideoPlayer, aspect: number) {
  const controlsRef = useRef<HTMLDivElement>(null)
  const [isOn, setIsOn] = useState(false)
  useEffect(() => {
    const onChange = () => setIsOn(document.fullscreenElement !== null && document.fullscreenElement === controlsRef.current?.parentElement)
    document.addEventListener('fullscreenchange', onChange)
    return () => document.removeEventListener('fullscreenchange', onChange)
  }, [])
  useEffect(() => {
    if (!isOn || aspect === 1) return
    void app.allowOrientations(...(aspect > 1 ? landscape : portrait))
    return () => void app.allowOrientations(...portrait, ...landscape)
  }, [isOn, aspect])
  const toggle = () => (isOn ? player.leaveFullScreen() : player.enterFullScreen(controlsRef.current!.parentElement!)).catch(() => {})
  return { controlsRef, isOn, toggle }
}
