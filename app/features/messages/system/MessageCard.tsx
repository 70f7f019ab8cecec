import ArrowIcon from '~icons/ph/caret-right'
import { timeText } from '../../../core/helpers/timeText'
import type { SysNotifyListRows } from '../../../records/messages'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import styles from './MessageCard.module.css'
import { messagePictureOf } from './messageParams'

interface MessageCardProps {
  message: SysNotifyListRows
  onOpen: (message: SysNotifyListRows) => void
}

export function MessageCard({ message, onOpen }: MessageCardProps) {
  const { icon, notifyBizTypeName, createTime, title, content } = message
  const cover = messagePictureOf(message)
  return (
    <button type="button" className={styles.card} onClick={() => onOpen(message)}>
      <span className={styles.head}>
        {icon && <QLYNetworkImage url={icon} width={20} height={20} />}
        <span>{notifyBizTypeName}</span>
        <ArrowIcon />
        <time>{timeText(createTime)}</time>
      </span>
      <span className={styles.body}>
        <span className={styles.texts}>
          <strong>{title}</strong>
          <span>{content}</span>
        </span>
        {cover && <QLYNetworkImage url={cover} width={50} height={50} borderRadius="var(--radius)" />}
      </span>
    </button>
  )
}
