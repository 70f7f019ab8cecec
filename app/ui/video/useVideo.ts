import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { useRoute } from '../../core/pages/NavigatorView'
import { navigator } from '../../core/pages/navigator'
import { type VideoPlayer, type VideoValue, video } from '../../platform/video'
import { withCurrentHost } from '../../services/files/fileHosts'

/** Creates a player, which is null before the component is mounted. It plays when ready and visible, and pauses when hidden. */
export function useVideo(pathOrUrl: string, { loops = false, isInView = true } = {}) {
  const route = useRoute()
  const [player, setPlayer] = useState<VideoPlayer | null>(null)
  const [value, setValue] = useState<VideoValue | null>(null)
  const [aspect, setAspect] = useState<number | null>(null)
  useEffect(() => {
    const made = video.create(withCurrentHost(pathOrUrl))
    let isShown = true
    const stopListening = made.onValue(setValue)
    void made.setLoop(loops)
    made.ready.then(
      (facts) => isShown && setAspect(facts.aspect),
      () => isShown && setValue(made.value),
    )
    setPlayer(made)
    return () => {
      isShown = false
      stopListening()
      made.dispose()
    }
  }, [pathOrUrl, loops])
  useEffect(() => {
    if (!player || !aspect || !isInView) return
    const isSeen = () => navigator.isInSight(route)
    if (isSeen()) void player.play()
    const stopWatching = reaction(isSeen, (isStillSeen) => isStillSeen || void player.pause())
    return () => {
      stopWatching()
      void player.pause()
    }
  }, [player, aspect, isInView, route])
  return { player, value, aspect }
}
