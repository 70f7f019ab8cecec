import MomentsIcon from '~icons/ph/aperture'
import FriendIcon from '~icons/ph/wechat-logo'
import { timeText } from '../../../core/helpers/timeText'
import type { TimeLineRecords } from '../../../records/resources'
import { TapButton } from '../../../ui/buttons/TapButton'
import { sharePost } from '../share/sharePost'
import { PostAttachments } from './PostAttachments'
import styles from './PostCard.module.css'

export function PostCard({ post }: { post: TimeLineRecords }) {
  const { name, content, momentsTime } = post
  return (
    <article className={styles.post} aria-label={name || content || undefined}>
      {name && <h2 className={styles.name}>{name}</h2>}
      {content && <p className={styles.content}>{content}</p>}
      <PostAttachments post={post} />
      <footer className={styles.bottom}>
        <time className={styles.time}>{timeText(momentsTime)}</time>
        <TapButton className={styles.share} onTap={() => sharePost(post, 'chat')}>
          <FriendIcon />
          分享好友
        </TapButton>
        <TapButton className={styles.share} onTap={() => sharePost(post, 'moments')}>
          <MomentsIcon />
          分享朋友圈
        </TapButton>
      </footer>
    </article>
  )
}
