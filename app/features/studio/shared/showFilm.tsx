import type { ReactNode } from 'react'
import { showSheet } from '../../../ui/sheets/showSheet'
import { VideoPlayWidget } from '../../../ui/video/VideoPlayWidget'
import styles from './showFilm.module.css'

interface FilmOptions {
  title?: string
  /** Below the film. */
  children?: ReactNode
}

/** Plays a film, from the web or from the phone, in a sheet whose head closes it. */
export function showFilm(pathOrUrl: string, { title = '视频播放', children }: FilmOptions = {}) {
  showSheet(
    (close) => (
      <div className={styles.film}>
        <button type="button" className={styles.head} aria-label="关闭" onClick={() => close()}>
          {title}
        </button>
        <VideoPlayWidget videoUrl={pathOrUrl} />
        {children}
      </div>
    ),
    { label: title },
  )
}
