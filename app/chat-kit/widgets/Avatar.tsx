import { ConversationType, StatusType } from '../../platform/chat'
import { QLYNetworkImage } from '../../ui/images/QLYNetworkImage'
import styles from './Avatar.module.css'
import { DefaultGroupAvatar } from './DefaultGroupAvatar'

interface AvatarProps {
  faceUrl: string | null | undefined
  type?: ConversationType
  size: number
  borderRadius?: number
  /** Shown as a dot, if it is known. */
  onlineStatus?: StatusType
}

/** The picture of a user or a group. Users choose it themselves, so it is loaded only from trusted hosts. */
export function Avatar({ faceUrl, type = ConversationType.single, size, borderRadius = 4.8, onlineStatus }: AvatarProps) {
  return (
    <span className={styles.avatar}>
      <QLYNetworkImage
        url={faceUrl}
        width={size}
        height={size}
        borderRadius={borderRadius}
        isHeadImg
        missing={type === ConversationType.group ? <DefaultGroupAvatar /> : undefined}
      />
      {Boolean(onlineStatus) && (
        <span
          className={styles.status}
          role="img"
          aria-label={onlineStatus === StatusType.online ? '在线' : '离线'}
          data-online={onlineStatus === StatusType.online || undefined}
        />
      )}
    </span>
  )
}
