import type { ReactNode } from 'react'
import { showSheet } from '../../../ui/sheets/showSheet'
import { VideoPlayWidget } from '../../../ui/video/VideoPlayWidget'
import styles from './showVideo.module.css'

interface VideoOptions {
  title?: string
  /** Shown below the video. */
  children?: ReactNode
}

/** Plays a video from the web or from the phone in a sheet. A tap on the title closes it. */
export function showVideo(pathOrUrl: string, { title = '视频播放', children }: VideoOptions = {}) {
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
