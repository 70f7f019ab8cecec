import { observer } from 'mobx-react-lite'
import SearchIcon from '~icons/ph/magnifying-glass'
import CreateIcon from '~icons/ph/plus-circle'
import { KitConversation } from '../../../chat-kit/conversations/KitConversation'
import { conversations } from '../../../chat-kit/models/KitConversationViewModel'
import { BasePage } from '../../../core/BasePage'
import { mayUse } from '../../../core/mayUse'
import { useController } from '../../../core/NavigatorView'
import { pushNamed } from '../../../core/navigator'
import { type Conversation, ConversationType, singleConversationID, systemAccount } from '../../../platform/chat'
import { CustomButton } from '../../../ui/buttons/CustomButton'
import { TapButton } from '../../../ui/buttons/TapButton'
import type { SwipeAction } from '../../../ui/lists/SwipeRow'
import NoTalk from '../../../ui/pictures/NoTalk'
import { TabBar } from '../../../ui/tabs/TabBar'
import { isOnTab } from './groupTabs'
import { LegalDepartmentController } from './LegalDepartmentController'
import styles from './LegalDepartmentPage.module.css'

const openAllGroups = () => void pushNamed('/allGroupChat')

const pinning = ({ conversationID, isPinned }: Conversation): SwipeAction => ({
  label: isPinned ? '取消置顶' : '置顶',
  background: 'var(--blue-bright)',
  onAction: () => conversations.pinConversation(conversationID, !isPinned),
})

/** The groups that the user works in. */
export const GroupChatsPage = observer(function GroupChatsPage() {
  const controller = useController(LegalDepartmentController)
  const { tabs, selectedTab, backlog, selectTab, updateBacklog } = controller
  const buttons = (
    <>
      {mayUse('create_group') && (
        <button type="button" className={styles.create} aria-label="创建群聊" onClick={() => void pushNamed('/addChat')}>
          <CreateIcon />
        </button>
      )}
      <button type="button" className={styles.allGroups} onClick={openAllGroups}>
        所有群聊
      </button>
    </>
  )
  return (
    <BasePage barBackground="white" background="white" top={<Head title="我的群聊" buttons={buttons} searched="groups" />}>
      <div className={styles.page}>
        <TabBar
          className={`${styles.tabs} ${tabs.length > 3 ? styles.many : ''}`}
          tabs={tabs}
          index={tabs.indexOf(selectedTab)}
          onChange={(index) => selectTab(tabs[index]!)}
          indicatorWidth={20}
        />
        <div className={styles.list}>
          <KitConversation
            key={selectedTab}
            filter={(conversation) => conversation.type === ConversationType.group && isOnTab(conversation, selectedTab, backlog)}
            onConversationTap={controller.openConversation}
            slideActions={(conversation) => [
              pinning(conversation),
              {
                label: selectedTab === '待办' ? '取消待办' : '加入待办',
                background: 'var(--orange)',
                onAction: () => updateBacklog(conversation),
              },
            ]}
            joinRequestCount={controller.joinRequestCount}
            empty={<NoConversations />}
            footer={
              <button type="button" className={styles.hint} onClick={openAllGroups}>
                若无相关会话，可点击<em>“所有群聊”</em>搜索
              </button>
            }
          />
        </div>
      </div>
    </BasePage>
  )
})

/** The people with whom the user chats. */
export const SingleChatsPage = observer(function SingleChatsPage() {
  const controller = useController(LegalDepartmentController)
  return (
    <BasePage barBackground="white" background="white" top={<Head title="私聊" searched="people" />}>
      <KitConversation
        filter={({ type, conversationID }) => type === ConversationType.single && conversationID !== systemConversationID}
        onConversationTap={controller.openConversation}
        slideActions={(conversation) => [pinning(conversation)]}
        empty={<NoConversations />}
      />
    </BasePage>
  )
})
const systemConversationID = singleConversationID(systemAccount)

interface HeadProps {
  title: string
  buttons?: React.ReactNode
  searched: 'groups' | 'people'
}

function Head({ title, buttons, searched }: HeadProps) {
  const { markAllRead } = useController(LegalDepartmentController)
  return (
    <header className={styles.head}>
      <div className={styles.bar}>
        <TapButton className={styles.markRead} onTap={markAllRead}>
          一键已读
        </TapButton>
        <h1 className={styles.title}>{title}</h1>
        <div className={styles.buttons}>{buttons}</div>
      </div>
      <button type="button" className={styles.search} onClick={() => void pushNamed('/groupListSearch', { args: { searched } })}>
        <SearchIcon />
        搜索
      </button>
    </header>
  )
}

const NoConversations = () => (
  <div className={styles.empty}>
    <NoTalk />
    若无相关会话，可点击所有群聊搜索
    <CustomButton text="查看所有群聊" className={styles.emptyButton} onTap={openAllGroups} />
  </div>
)
