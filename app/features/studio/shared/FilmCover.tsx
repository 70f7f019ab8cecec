import { useState } from 'react'
import FilmIcon from '~icons/ph/film-strip-duotone'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { FirstPicture } from '../../../ui/media/FirstPicture'
import styles from './FilmCover.module.css'

interface FilmCoverProps {
  cover: string | null | undefined
  /** Where the film lies, whose first picture stands in for a missing cover. */
  film: string | null | undefined
  /** All of it is seen, with bars where the room has another shape. */
  isWhole?: boolean
}

/** The picture of a film, as large as its room. */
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
