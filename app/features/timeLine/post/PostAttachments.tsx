import PlayIcon from '~icons/ph/play-circle-fill'
import { pushNamed } from '../../../core/pages/navigator'
import type { TimeLineRecords } from '../../../records/resources'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { ImageVideoPreview } from '../../../ui/media/ImageVideoPreview'
import { postKinds } from '../TimeLineFilter'
import styles from './PostAttachments.module.css'

/** The images, the video or the link of a post. */
export function PostAttachments({ post: { attachmentList, momentsType } }: { post: TimeLineRecords }) {
  const [firstAttachment] = attachmentList ?? []
  if (!firstAttachment) return null
  const { attachmentUrl, linkCover, linkTitle } = firstAttachment
  switch (momentsType) {
    case postKinds.pictures:
      return <Pictures addresses={attachmentList!.map((attachment) => attachment.attachmentUrl ?? '')} />
    case postKinds.video: {
      const playVideo = () => ImageVideoPreview.openPreview([{ url: attachmentUrl ?? '', type: 'video' }])
      return (
        <button type="button" className={styles.video} aria-label="播放视频" onClick={playVideo}>
          <QLYNetworkImage url={linkCover} width="100%" height="100%" />
          <PlayIcon className={styles.play} />
        </button>
      )
    }
    case postKinds.link: {
      const openLink = () => void pushNamed('/webView', { args: { url: attachmentUrl, title: linkTitle, thirdLink: true } })
      return (
        <button type="button" className={styles.link} disabled={!attachmentUrl} onClick={openLink}>
          <QLYNetworkImage url={linkCover} width={44} height={44} />
          <span className={styles.linkTitle}>{linkTitle}</span>
        </button>
      )
    }
    default:
      return null
  }
}

function Pictures({ addresses }: { addresses: string[] }) {
  const isSingle = addresses.length === 1 && Boolean(addresses[0])
  return (
    <div className={styles.pictures} data-columns={isSingle ? 1 : addresses.length > 4 ? 3 : 2}>
      {addresses.map((address, index) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: an image may occur twice, and the order never changes
          key={index}
          type="button"
          className={styles.picture}
          aria-label={`图片${index + 1}`}
          onClick={() => ImageVideoPreview.openPreview(addresses, index)}
        >
          <QLYNetworkImage url={address} width="100%" height="100%" />
        </button>
      ))}
    </div>
  )
}
