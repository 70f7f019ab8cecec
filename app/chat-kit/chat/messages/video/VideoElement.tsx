import PlayIcon from '~icons/ph/play-fill'
import { type Message, MessageStatus } from '../../../../platform/chat'
import { UploadProgress } from '../../sendingFiles/UploadProgress'
import { Bubble } from '../Bubble'
import { fitPictureSize } from '../image/fitPictureSize'
import { Picture } from '../image/Picture'
import lit from '../lit.module.css'
import { useMediaCopies } from '../useMediaCopies'
import { formatVideoTime } from './formatVideoTime'
import { openVideo } from './openVideo'
import styles from './VideoElement.module.css'

const limits = { maxHeight: 300, grows: true }

/** The cover of a video; a tap plays it. */
export function VideoElement({ message }: { message: Message }) {
  const { isSelf, status, videoElem } = message
  useMediaCopies(message)
  if (!videoElem) return <Bubble isSelf={isSelf}>[未知消息]</Bubble>
  const { duration, snapshotWidth, snapshotHeight, snapshotPath, localSnapshotUrl, snapshotUrl } = videoElem
  return (
    <button
      type="button"
      className={`${styles.video} ${lit.lit}`}
      style={fitPictureSize({ width: snapshotWidth, height: snapshotHeight }, limits)}
      aria-label="视频"
      onClick={() => void openVideo(message)}
    >
      <Picture sources={[isSelf && snapshotPath, localSnapshotUrl, snapshotUrl]} alt="" />
      {status !== MessageStatus.sending && (
        <span className={styles.play}>
          <PlayIcon />
        </span>
      )}
      {duration > 0 && <span className={styles.duration}>{formatVideoTime(duration)}</span>}
      <UploadProgress message={message} />
    </button>
  )
}
