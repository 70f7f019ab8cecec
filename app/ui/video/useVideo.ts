import { useEffect, useState } from 'react'
import { type VideoPlayer, type VideoValue, video } from '../../platform/video'
import { currentAddress } from '../../services/files/fileHosts'

/** A player that lives as long as the view which shows it. It is null until then, and plays by itself when it is ready. */
export function useVideo(pathOrUrl: string, { loops = false } = {}) {
  const [player, setPlayer] = useState<VideoPlayer | null>(null)
  const [value, setValue] = useState<VideoValue | null>(null)
  const [aspect, setAspect] = useState<number | null>(null)
  useEffect(() => {
    const made = video.create(currentAddress(pathOrUrl))
    let isShown = true
    const stopListening = made.onValue(setValue)
    void made.setLoop(loops)
    made.ready.then(
      (facts) => {
        if (!isShown) return
        setAspect(facts.aspect)
        void made.play()
      },
      () => isShown && setValue(made.value),
    )
    setPlayer(made)
    return () => {
      isShown = false
      stopListening()
      made.dispose()
    }
  }, [pathOrUrl, loops])
  return { player, value, aspect }
}
