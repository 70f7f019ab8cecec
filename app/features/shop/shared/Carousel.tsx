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
  /** Height by width, as CSS has it. */
  ratio: string
  onTap?: (picture: T, index: number) => void
}

/** Pictures side by side, which a finger swipes from one to the next. Dots tell which one is shown. */
export function Carousel<T extends Picture>({ label, pictures, ratio, onTap }: CarouselProps<T>) {
  const [shown, setShown] = useState(0)
  const follow = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) => setShown(Math.round(scrollLeft / clientWidth))
  return (
    <section className={styles.carousel} style={{ aspectRatio: ratio }} aria-label={label}>
      <div className={styles.pictures} onScroll={follow}>
        {pictures.map((picture, index) => (
          <TapButton
            // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may come twice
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
            // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
            <span key={index} data-shown={index === shown || undefined} />
          ))}
        </div>
      )}
    </section>
  )
}
