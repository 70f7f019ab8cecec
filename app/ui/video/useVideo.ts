import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { type VideoPlayer, type VideoState, video } from '../../platform/video'
import { replaceRetiredHost } from '../../services/files/fileHosts'

/** Creates a player, which is null before mounting. The video starts once loaded and visible, and pauses when hidden. */
export function useVideo(pathOrUrl: string, { loops = false, isInView = true } = {}) {
  const route = useRoute()
  const [player, setPlayer] = useState<VideoPlayer | null>(null)
  const [state, setState] = useState<VideoState | null>(null)
  const [aspect, setAspect] = useState<number | null>(null)
  useEffect(() => {
    const newPlayer = video.create(replaceRetiredHost(pathOrUrl))
    let isCurrent = true
    const stopListening = newPlayer.onState(setState)
    void newPlayer.setLoop(loops)
    newPlayer.ready.then(
      (metadata) => isCurrent && setAspect(metadata.aspect),
      () => isCurrent && setState(newPlayer.state),
    )
    setPlayer(newPlayer)
    return () => {
      isCurrent = false
      stopListening()
      newPlayer.dispose()
    }
  }, [pathOrUrl, loops])
  useEffect(() => {
    if (!player || !aspect || !isInView) return
    const isPageVisible = () => navigator.isUncovered(route)
    if (isPageVisible()) void player.play()
    const stopWatching = reaction(isPageVisible, (isVisible) => isVisible || void player.pause())
    return () => {
      stopWatching()
      void player.pause()
    }
  }, [player, aspect, isInView, route])
  return { player, state, aspect }
}
