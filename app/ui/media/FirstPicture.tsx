import type { ComponentProps } from 'react'
import { useAddress } from '../images/useAddress'

interface FirstPictureProps extends Pick<ComponentProps<'video'>, 'onLoadedData' | 'onLoadedMetadata'> {
  /** Its address, or its path on the phone. */
  film: string
}

/** Stands for a film that has no cover. */
export function FirstPicture({ film, ...told }: FirstPictureProps) {
  const address = useAddress(film)
  return address && <video {...told} src={`${address}#t=0.1`} preload="metadata" muted playsInline tabIndex={-1} />
}
