import { CardRow } from '../../../ui/forms/RowCard'
import styles from './WechatNotifyRow.module.css'

/** Shows whether the user gets reminders in WeChat, if that is known. */
export function WechatNotifyRow({ isBindMp, onTap }: { isBindMp: boolean | null; onTap: () => unknown }) {
  const invitation = (
    <>
      <span className={styles.tag}>推荐开启</span>
      去开启
    </>
  )
  return <CardRow title="微信通知" subWidget={isBindMp ? '已开启' : isBindMp === false && invitation} onTap={onTap} />
}
