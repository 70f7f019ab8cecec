import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react'
import { app } from '../../platform/app'
import { trustedPictureUrl } from '../../services/files/fileHosts'
import BrokenImage from '../pictures/BrokenImage'
import DefaultAvatar from '../pictures/DefaultAvatar'
import styles from './QLYNetworkImage.module.css'
import { Spinner } from './Spinner'
import { useMediaUrl } from './useMediaUrl'
import { useTint } from './useTint'

interface QLYNetworkImageProps {
  /** A web address, or the path of a file on the phone. */
  url: string | null | undefined
  width?: number | string
  height?: number | string
  fit?: 'cover' | 'contain' | 'fill'
  /** Draws the whole image in this colour. Transparent parts stay transparent. */
  color?: string
  borderRadius?: number | string
  shape?: 'rectangle' | 'circle'
  /** An avatar. Users choose these themselves, so they are loaded only from trusted hosts. A default avatar replaces a missing one. */
  isHeadImg?: boolean
  /** Shown instead of a missing image. */
  missing?: ReactNode
  /** Alternative text, if nothing beside the image describes it. */
  alt?: string
  className?: string
}

/** An image that loads when it comes near the screen. Its space is reserved until then. */
export function QLYNetworkImage({ url, width, height, borderRadius, shape, className = '', ...pictureProps }: QLYNetworkImageProps) {
  const [attempt, setAttempt] = useState(0)
  const style: CSSProperties = { width, height, borderRadius: shape === 'circle' ? '50%' : borderRadius }
  const isOnPhone = url?.startsWith('/')
  const address = pictureProps.isHeadImg && !isOnPhone ? trustedPictureUrl(url) : (url ?? '')
  return (
    <span className={`${styles.frame} ${className}`} style={style}>
      <Picture key={`${attempt} ${address}`} url={address} onRetry={() => setAttempt(attempt + 1)} {...pictureProps} />
    </span>
  )
}

interface PictureProps extends Pick<QLYNetworkImageProps, 'fit' | 'color' | 'isHeadImg' | 'missing' | 'alt'> {
  url: string
  onRetry: () => void
}

/** Addresses of images that have already been loaded. The browser has cached them, so they need no spinner. */
const loadedUrls = new Set<string>()

function Picture({
  url,
  fit = 'cover',
  color,
  isHeadImg,
  missing = isHeadImg ? <DefaultAvatar /> : <BrokenImage />,
  alt = '',
  onRetry,
}: PictureProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(loadedUrls.has(url) ? 'loaded' : url ? 'loading' : 'failed')
  const address = useMediaUrl(url)
  const tint = useTint(color)
  useEffect(() => {
    if (state === 'failed' && url) return app.onOnline((isOnline) => isOnline && onRetry())
  }, [state, url, onRetry])

  const markLoaded = () => {
    loadedUrls.add(url)
    setState('loaded')
  }
  if (state === 'failed') return missing
  return (
    <>
      {tint.definition}
      <img
        ref={(image) => {
          if (image?.complete && image.naturalWidth) markLoaded()
        }}
        src={address}
        alt={alt}
        loading="lazy"
        decoding="async"
        draggable={false}
        data-loading={state === 'loading' || undefined}
        style={{ objectFit: fit, ...tint.style }}
        onLoad={markLoaded}
        onError={() => setState('failed')}
      />
      {state === 'loading' && <Waiting />}
    </>
  )
}

/** Shows a spinner only while visible, because images outside of the screen load much later, or never. */
function Waiting() {
  const element = useRef<HTMLSpanElement>(null)
  const [isInSight, setIsInSight] = useState(false)
  useEffect(() => {
    // An element that only touches the edge from outside also intersects, with a ratio of 0.
    const updateVisibility = (entries: IntersectionObserverEntry[]) => setIsInSight(entries.at(-1)!.intersectionRatio > 0)
    const visibilityObserver = new IntersectionObserver(updateVisibility, { threshold: 0.01 })
    visibilityObserver.observe(element.current!)
    return () => visibilityObserver.disconnect()
  }, [])
  return (
    <span ref={element} className={styles.waiting}>
      {isInSight && <Spinner />}
    </span>
  )
}
