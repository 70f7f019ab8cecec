import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react'
import { app } from '../../platform/app'
import { trustedPicture } from '../../services/files/fileHosts'
import FailImg from '../pictures/FailImg'
import MineHead from '../pictures/MineHead'
import styles from './QLYNetworkImage.module.css'
import { Spinner } from './Spinner'
import { useAddress } from './useAddress'
import { useTint } from './useTint'

interface QLYNetworkImageProps {
  /** A web address, or the path of a file on the phone. */
  url: string | null | undefined
  width?: number | string
  height?: number | string
  fit?: 'cover' | 'contain' | 'fill'
  /** Paints the picture in this one colour; what is transparent stays so. */
  color?: string
  borderRadius?: number | string
  shape?: 'rectangle' | 'circle'
  /** A person's picture, which they have chosen: it comes from trusted hosts alone, and a missing one has a face too. */
  isHeadImg?: boolean
  /** Stands in for a picture that is missing. */
  missing?: ReactNode
  /** What it shows, where nothing beside it says so. */
  alt?: string
  className?: string
}

/** A picture that loads when it comes near the screen, and keeps its place until then. */
export function QLYNetworkImage({ url, width, height, borderRadius, shape, className = '', ...picture }: QLYNetworkImageProps) {
  const [attempt, setAttempt] = useState(0)
  const style: CSSProperties = { width, height, borderRadius: shape === 'circle' ? '50%' : borderRadius }
  const isOnPhone = url?.startsWith('/')
  const address = picture.isHeadImg && !isOnPhone ? trustedPicture(url) : (url ?? '')
  return (
    <span className={`${styles.frame} ${className}`} style={style}>
      <Picture key={`${attempt} ${address}`} url={address} onRetry={() => setAttempt(attempt + 1)} {...picture} />
    </span>
  )
}

interface PictureProps extends Pick<QLYNetworkImageProps, 'fit' | 'color' | 'isHeadImg' | 'missing' | 'alt'> {
  url: string
  onRetry: () => void
}

/** Pictures that have come before: the browser has them, and they stand there without a wait. */
const known = new Set<string>()

function Picture({
  url,
  fit = 'cover',
  color,
  isHeadImg,
  missing = isHeadImg ? <MineHead /> : <FailImg />,
  alt = '',
  onRetry,
}: PictureProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(known.has(url) ? 'loaded' : url ? 'loading' : 'failed')
  const address = useAddress(url)
  const tint = useTint(color)
  useEffect(() => {
    if (state === 'failed' && url) return app.onOnline((isOnline) => isOnline && onRetry())
  }, [state, url, onRetry])

  const show = () => {
    known.add(url)
    setState('loaded')
  }
  if (state === 'failed') return missing
  return (
    <>
      {tint.definition}
      <img
        ref={(image) => {
          if (image?.complete && image.naturalWidth) show()
        }}
        src={address}
        alt={alt}
        loading="lazy"
        decoding="async"
        draggable={false}
        data-loading={state === 'loading' || undefined}
        style={{ objectFit: fit, ...tint.style }}
        onLoad={show}
        onError={() => setState('failed')}
      />
      {state === 'loading' && <Waiting />}
    </>
  )
}

/** A picture out of sight may load much later, or never: nothing turns there meanwhile. */
function Waiting() {
  const place = useRef<HTMLSpanElement>(null)
  const [isInSight, setIsInSight] = useState(false)
  useEffect(() => {
    // One that only touches the edge from outside counts as intersecting, with a ratio of nothing.
    const look = (entries: IntersectionObserverEntry[]) => setIsInSight(entries.at(-1)!.intersectionRatio > 0)
    const looking = new IntersectionObserver(look, { threshold: 0.01 })
    looking.observe(place.current!)
    return () => looking.disconnect()
  }, [])
  return (
    <span ref={place} className={styles.waiting}>
      {isInSight && <Spinner />}
    </span>
  )
}
