import { observer } from 'mobx-react-lite'
import CreateIcon from '~icons/ph/plus-circle'
import { createPinAction } from '../../../chat-kit/conversations/createPinAction'
import { hasPermission } from '../../../core/account/hasPermission'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { ConversationType } from '../../../platform/chat'
import { TabBar } from '../../../ui/tabs/TabBar'
import { Conversations } from './Conversations'
import { ConversationsHead } from './ConversationsHead'
import styles from './GroupChatsPage.module.css'
import { isOnTab } from './groupTabs'
import { LegalDepartmentController } from './LegalDepartmentController'

/** The groups that the user works in. */
export const GroupChatsPage = observer(function GroupChatsPage() {
  const controller = useController(LegalDepartmentController)
  const { tabs, selectedTab, backlog, selectTab, updateBacklog, openAllGroups } = controller
  const buttons = (
    <>
      {hasPermission('create_group') && (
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
    <BasePage barBackground="white" background="white" top={<ConversationsHead title="我的群聊" buttons={buttons} searched="groups" />}>
      <div className={styles.page}>
        <TabBar
          className={`${styles.tabs} ${tabs.length > 3 ? styles.many : ''}`}
          tabs={tabs}
          index={tabs.indexOf(selectedTab)}
          onChange={(index) => selectTab(tabs[index]!)}
          indicatorWidth={20}
        />
        <div className={styles.list}>
          <Conversations
            key={selectedTab}
            filter={(conversation) => conversation.type === ConversationType.group && isOnTab(conversation, selectedTab, backlog)}
            onConversationTap={controller.openConversation}
            slideActions={(conversation) => [
              createPinAction(conversation),
              {
                label: selectedTab === '待办' ? '取消待办' : '加入待办',
                background: 'var(--orange)',
                onAction: () => updateBacklog(conversation),
              },
            ]}
            joinRequestCount={controller.joinRequestCount}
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
