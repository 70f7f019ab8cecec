import { useState } from 'react'
import FilmIcon from '~icons/ph/film-strip-duotone'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { VideoThumbnail } from '../../../ui/media/VideoThumbnail'
import styles from './VideoCover.module.css'

interface VideoCoverProps {
  cover: string | null | undefined
  /** Address of the video. Its first frame is shown if there is no cover. */
  videoUrl: string | null | undefined
  /** Shows the whole image with bars, instead of cropping it. */
  isWhole?: boolean
}

/** The cover image of a video, which fills its container. */
export function VideoCover({ cover, videoUrl, isWhole }: VideoCoverProps) {
  return (
    <span className={styles.cover} data-whole={isWhole || undefined}>
      {cover ? (
        <QLYNetworkImage url={cover} width="100%" height="100%" fit={isWhole ? 'contain' : 'cover'} />
      ) : (
        <FirstFrame key={videoUrl} videoUrl={videoUrl ?? ''} />
      )}
    </span>
  )
}

function FirstFrame({ videoUrl }: { videoUrl: string }) {
  const [isLoaded, setIsLoaded] = useState(false)
  return (
    <>
      {!isLoaded && <FilmIcon />}
      <VideoThumbnail src={videoUrl} onLoadedData={() => setIsLoaded(true)} />
    </>
  )
}
