import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { ConversationType } from '../../../../platform/chat'
import { bind } from '../../../../ui/fields/bind'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { TabPages } from '../../../../ui/tabs/TabPages'
import { GroupRow } from '../groups/GroupRow'
import { openGroup } from '../groups/openGroup'
import { FoundChatList } from './FoundChatList'
import { GroupListSearchController } from './GroupListSearchController'
import styles from './GroupListSearchPage.module.css'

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
        <SingleHistory />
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
      row={(group) => <GroupRow group={group} onTap={() => void openGroup(group, '/chat')} />}
      enablePullDown={false}
    />
  )
}

function GroupHistory() {
  const { groupHistory, openGroupHistory } = useController(GroupListSearchController)
  return (
    <FoundChatList type={ConversationType.group} list={groupHistory} nameOf={({ toNickName }) => toNickName} onOpen={openGroupHistory} />
  )
}

function SingleHistory() {
  const { singleHistory, openSingleHistory } = useController(GroupListSearchController)
  return (
    <FoundChatList type={ConversationType.single} list={singleHistory} nameOf={({ nickname }) => nickname} onOpen={openSingleHistory} />
  )
}
