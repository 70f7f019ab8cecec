import { observer } from 'mobx-react-lite'
import { useMemo, useState } from 'react'
import { PagedList } from '../../../../core/lists/PagedList'
import { chat, type Message } from '../../../../platform/chat'
import { Spinner } from '../../../../ui/images/Spinner'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { toPageResponse } from '../../../core/responses'
import { Avatar } from '../../../widgets/Avatar'
import { ChatContext, useChat } from '../../ChatContext'
import { showPictures } from '../image/showPictures'
import styles from './MergerMessageScreen.module.css'

/** A list with a single page, because all messages come in one response. */
const createMessageList = (msgID: string) =>
  new PagedList<Message>(Number.POSITIVE_INFINITY, () => toPageResponse(chat.downloadMergerMessage(msgID)), { hasMore: () => false })

/** The messages inside a merged message. */
export const MergerMessageScreen = observer(function MergerMessageScreen({ msgID }: { msgID: string }) {
  const [list] = useState(() => createMessageList(msgID))
  const outerChat = useChat()
  const innerChat = useMemo(() => {
    const host = { ...outerChat.host, onTapImage: (tappedID: string) => showPictures(list.rows, tappedID) }
    return { ...outerChat, host, isMerged: true }
  }, [outerChat, list])
  if (list.status === 'reloading')
    return (
      <p className={styles.loading}>
        <Spinner size={24} />
        消息列表加载中
      </p>
    )
  return (
    <ChatContext value={innerChat}>
      <div className={styles.list}>
        <RefreshableList
          list={list}
          rowKey={(message) => message.msgID}
          row={(message) => <MergedMessage message={message} />}
          enablePullDown={false}
        />
      </div>
    </ChatContext>
  )
})

function MergedMessage({ message }: { message: Message }) {
  const { MessageElement } = useChat()
  return (
    <div className={styles.message} data-own={message.isSelf || undefined}>
      <Avatar faceUrl={message.faceUrl} size={40} />
      <div className={styles.said}>
        <p className={styles.name}>{message.nickName || message.sender}</p>
        <MessageElement message={message} />
      </div>
    </div>
  )
}
