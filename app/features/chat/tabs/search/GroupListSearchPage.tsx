import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/BasePage'
import { useController } from '../../../../core/NavigatorView'
import { ConversationType } from '../../../../platform/chat'
import { bind } from '../../../../ui/fields/bind'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { TabPages } from '../../../../ui/tabs/TabPages'
import { GroupRow } from '../groups/GroupRow'
import { openGroup } from '../groups/openGroup'
import { GroupListSearchController } from './GroupListSearchController'
import styles from './GroupListSearchPage.module.css'
import { HistoryRow } from './HistoryRow'

export const GroupListSearchPage = observer(function GroupListSearchPage() {
  const controller = useController(GroupListSearchController)
  const search = (
    <div className={styles.head}>
      <SearchBar hint="搜索" {...bind(controller, 'typed')} onSearch={controller.search} autoFocus onCancel={controller.leave} />
    </div>
  )
  return (
    <BasePage barBackground="white" top={search}>
      {controller.isForPeople ? (
        <People />
      ) : (
        <TabPages
          tabs={['搜索群聊', '聊天记录']}
          index={controller.tab}
          onChange={(tab) => (controller.tab = tab)}
          page={(tab) => (tab === 0 ? <Groups /> : <GroupHistory />)}
        />
      )}
    </BasePage>
  )
})

function Groups() {
  const { groups } = useController(GroupListSearchController)
  return (
    <RefreshableList
      list={groups}
      rowKey={({ groupId }) => groupId ?? ''}
      row={(group) => <GroupRow group={group} onTap={() => openGroup(group, '/chat')} />}
      enablePullDown={false}
      divided
    />
  )
}

function GroupHistory() {
  const { groupHistory, openGroupHistory } = useController(GroupListSearchController)
  return (
    <RefreshableList
      list={groupHistory}
      rowKey={({ toAccountId }) => toAccountId ?? ''}
      row={(chat) => (
        <HistoryRow
          type={ConversationType.group}
          avatar={chat.avatar}
          name={chat.toNickName}
          count={chat.msgCount}
          onTap={() => openGroupHistory(chat)}
        />
      )}
      enablePullDown={false}
      divided
    />
  )
}

function People() {
  const { singleHistory, openSingleHistory } = useController(GroupListSearchController)
  return (
    <RefreshableList
      list={singleHistory}
      rowKey={({ toAccountId }) => toAccountId ?? ''}
      row={(chat) => (
        <HistoryRow
          type={ConversationType.single}
          avatar={chat.avatar}
          name={chat.nickname}
          count={chat.msgCount}
          onTap={() => openSingleHistory(chat)}
        />
      )}
      enablePullDown={false}
      divided
    />
  )
}
