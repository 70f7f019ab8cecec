import { useEffect, useRef, useState } from 'react'
import { app, type Orientation } from '../../platform/app'
import type { VideoPlayer } from '../../platform/video'

const upright: Orientation[] = ['portraitUp', 'portraitDown']
const lying: Orientation[] = ['landscapeLeft', 'landscapeRight']

/** Gives the whole screen to the frame that holds the picture and its controls, turned as suits the video. */
export function useFullScreen(player: VideoPlayer, aspect: number) {
  const within = useRef<HTMLDivElement>(null)
  const [isOn, setIsOn] = useState(false)
  useEffect(() => {
    const onChange = () => setIsOn(document.fullscreenElement !== null && document.fullscreenElement === within.current?.parentElement)
    document.addEventListener('fullscreenchange', onChange)
    return () => document.removeEventListener('fullscreenchange', onChange)
  }, [])
  useEffect(() => {
    if (!isOn || aspect === 1) return
    void app.allowOrientations(...(aspect > 1 ? lying : upright))
    return () => void app.allowOrientations(...upright, ...lying)
  }, [isOn, aspect])
  const toggle = () => (isOn ? player.leaveFullScreen() : player.enterFullScreen(within.current!.parentElement!)).catch(() => {})
  return { within, isOn, toggle }
}
