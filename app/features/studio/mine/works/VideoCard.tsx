import { observer } from 'mobx-react-lite'
import MoreIcon from '~icons/ph/dots-three-bold'
import PlayIcon from '~icons/ph/play-fill'
import { timeText } from '../../../../core/helpers/timeText'
import { Spinner } from '../../../../ui/images/Spinner'
import { defineStates } from '../../../../ui/states/defineStates'
import { ServiceTag } from '../../shared/ServiceTag'
import { VideoCover } from '../../shared/VideoCover'
import styles from './VideoCard.module.css'

/** The states of an unfinished video by `mergeStatus`. With any other value, the video is finished. */
const videoStates = defineStates({
  0: { name: '等待合成中', tone: 'active' },
  1: { name: '视频合成中', tone: 'active' },
  3: { name: '视频合成失败', tone: 'failed' },
})

interface VideoCardProps {
  name: string | null
  createTime: string | null
  cover: string | null
  videoUrl: string | null
  serviceName: string | null
  mergeStatus?: number | null
  mergeMessage?: string | null
  onPlay: () => void
  onMore: () => void
}

/** The card of a video or a digital human. */
export const VideoCard = observer(function VideoCard({ mergeStatus, mergeMessage, onPlay, onMore, ...video }: VideoCardProps) {
  const state = videoStates.of(mergeStatus)
  const hasFailed = state?.tone === 'failed'
  const name = video.name ?? ''
  return (
    <article className={styles.card} aria-label={name} data-done={!state || undefined}>
      {state ? (
        <div className={styles.state} role="status">
          {hasFailed ? <strong>{state.name}</strong> : <Spinner size={28} />}
          {hasFailed ? mergeMessage && <span>{mergeMessage}</span> : state.name}
        </div>
      ) : (
        <button type="button" className={styles.picture} aria-label={`播放${name}`} onClick={onPlay}>
          <VideoCover cover={video.cover} videoUrl={video.videoUrl} />
          <span className={styles.play}>
            <PlayIcon />
          </span>
        </button>
      )}
      {!state && <ServiceTag name={video.serviceName} isOnPicture />}
      <footer className={styles.bar}>
        <span className={styles.texts}>
          <b>{name}</b>
          {video.createTime && <time>{timeText(video.createTime)}</time>}
        </span>
        <button type="button" className={styles.more} aria-label={`${name}的操作`} onClick={onMore}>
          <MoreIcon />
        </button>
      </footer>
    </article>
  )
})
