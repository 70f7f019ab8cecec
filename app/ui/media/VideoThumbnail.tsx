import type { ComponentProps } from 'react'
import { useMediaUrl } from '../images/useMediaUrl'

interface VideoThumbnailProps extends Pick<ComponentProps<'video'>, 'onLoadedData' | 'onLoadedMetadata'> {
  /** The address of the video, or its path on the phone. */
  src: string
}

/** The first frame of a video that has no cover. */
export function VideoThumbnail({ src, ...events }: VideoThumbnailProps) {
  const address = useMediaUrl(src)
  return address && <video {...events} src={`${address}#t=0.1`} preload="metadata" muted playsInline tabIndex={-1} />
}
