import { type UIEvent, useState } from 'react'
import { TapButton } from '../../../ui/buttons/TapButton'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './Carousel.module.css'

interface Picture {
  url: string | null
  name?: string | null
}

interface CarouselProps<T extends Picture> {
  label: string
  pictures: readonly T[]
  /** Width to height, as a CSS `aspect-ratio`. */
  ratio: string
  onTap?: (picture: T, index: number) => void
}

/** Images to swipe through, with dots that mark the current one. */
export function Carousel<T extends Picture>({ label, pictures, ratio, onTap }: CarouselProps<T>) {
  const [shownIndex, setShownIndex] = useState(0)
  const updateShownIndex = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) => setShownIndex(Math.round(scrollLeft / clientWidth))
  return (
    <section className={styles.carousel} style={{ aspectRatio: ratio }} aria-label={label}>
      <div className={styles.pictures} onScroll={updateShownIndex}>
        {pictures.map((picture, index) => (
          <TapButton
            // biome-ignore lint/suspicious/noArrayIndexKey: the same image may occur twice
            key={index}
            className={styles.picture}
            aria-label={picture.name ?? `第${index + 1}张图片`}
            onTap={() => onTap?.(picture, index)}
          >
            <QLYNetworkImage url={picture.url} width="100%" height="100%" />
          </TapButton>
        ))}
      </div>
      {pictures.length > 1 && (
        <div className={styles.dots} aria-hidden>
          {pictures.map((_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the dots have no state
            <span key={index} data-shown={index === shownIndex || undefined} />
          ))}
        </div>
      )}
    </section>
  )
}
