import { observer } from 'mobx-react-lite'
import { useChat } from './ChatContext'
import styles from './JoinRequestBar.module.css'

/** Tells who leads a group that somebody wants to be let in. */
export const JoinRequestBar = observer(function JoinRequestBar() {
  const { host } = useChat()
  const count = host.joinRequestCount?.() ?? 0
  if (!count) return null
  return (
    <button type="button" className={styles.bar} onClick={host.onJoinRequests}>
      {count} 条入群请求
      <span className={styles.handle}>去处理</span>
    </button>
  )
})
