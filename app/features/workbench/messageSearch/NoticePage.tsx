import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import type { Message } from '../../../platform/chat'
import { QLYNetworkImage } from '../../../ui/images/QLYNetworkImage'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import { messageAbstract } from './messageAbstract'
import { NoticeController } from './NoticeController'
import styles from './NoticePage.module.css'

/** Finds a message of one conversation. */
export const NoticePage = observer(function NoticePage() {
  const { args: conversation, keyword, messages, search, openChat } = useController(NoticeController)
  const searchBar = conversation && <SearchBar hint="搜索" value={keyword} onChange={search} onSearch={() => search(keyword)} autoFocus />
  return (
    <BasePage title="查找聊天记录" top={searchBar}>
      {conversation ? (
        <RefreshableList
          list={messages}
          rowKey={({ msgID }) => msgID}
          row={(message) => <Found message={message} onOpen={openChat} />}
          enablePullDown={false}
          divided
        />
      ) : (
        <NoDataWidget />
      )}
    </BasePage>
  )
})

function Found({ message, onOpen }: { message: Message; onOpen: (message: Message) => void }) {
  const { faceUrl, nickName, userID, sender } = message
  return (
    <button type="button" className={styles.message} onClick={() => onOpen(message)}>
      <QLYNetworkImage url={faceUrl} width={40} height={40} borderRadius="var(--radius-small)" isHeadImg />
      <span className={styles.texts}>
        <strong>{nickName || userID || sender}</strong>
        <span>{messageAbstract(message)}</span>
      </span>
    </button>
  )
}
