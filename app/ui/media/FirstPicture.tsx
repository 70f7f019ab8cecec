import type { ComponentProps } from 'react'
import { useAddress } from '../images/useAddress'

interface FirstPictureProps extends Pick<ComponentProps<'video'>, 'onLoadedData' | 'onLoadedMetadata'> {
  /** The address of the video, or its path on the phone. */
  film: string
}

/** The first frame of a video that has no cover. */
export function FirstPicture({ film, ...events }: FirstPictureProps) {
  const address = useAddress(film)
  return address && <video {...events} src={`${address}#t=0.1`} preload="metadata" muted playsInline tabIndex={-1} />
}
