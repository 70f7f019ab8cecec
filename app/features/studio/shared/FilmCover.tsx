import { useState } from 'react'
import FilmIcon from '~icons/ph/film-strip-duotone'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { FirstPicture } from '../../../ui/media/FirstPicture'
import styles from './FilmCover.module.css'

interface FilmCoverProps {
  cover: string | null | undefined
  /** Address of the video. Its first frame is shown if there is no cover. */
  film: string | null | undefined
  /** Shows the whole image with bars, instead of cropping it. */
  isWhole?: boolean
}

/** The cover image of a video, which fills its container. */
export function FilmCover({ cover, film, isWhole }: FilmCoverProps) {
  return (
    <span className={styles.cover} data-whole={isWhole || undefined}>
      {cover ? (
        <QLYNetworkImage url={cover} width="100%" height="100%" fit={isWhole ? 'contain' : 'cover'} />
      ) : (
        <CoverFromFilm key={film} film={film ?? ''} />
      )}
    </span>
  )
}

function CoverFromFilm({ film }: { film: string }) {
  const [isThere, setIsThere] = useState(false)
  return (
    <>
      {!isThere && <FilmIcon />}
      <FirstPicture film={film} onLoadedData={() => setIsThere(true)} />
    </>
  )
}
