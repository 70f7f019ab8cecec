import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/BasePage'
import { useController } from '../../../../core/NavigatorView'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { TabPages } from '../../../../ui/tabs/TabPages'
import { AllGroupChatController, groupKinds } from './AllGroupChatController'
import { GroupRow } from './GroupRow'
import { openGroup } from './openGroup'

export const AllGroupChatPage = observer(function AllGroupChatPage() {
  const { groups, search, selectTab } = useController(AllGroupChatController)
  return (
    <BasePage
      title="所有群聊"
      top={
        <SearchBar hint="搜索" value={groups.filter.groupName} onChange={(text) => (groups.filter.groupName = text)} onSearch={search} />
      }
    >
      <TabPages
        tabs={groupKinds}
        index={groups.tab}
        onChange={selectTab}
        page={(tab) => (
          <RefreshableList
            list={groups.lists[tab]!}
            rowKey={({ groupId }) => groupId ?? ''}
            row={(group) => <GroupRow group={group} onTap={() => openGroup(group, tab === 0 ? '/chat' : '/consultGroupChat')} />}
            divided
          />
        )}
      />
    </BasePage>
  )
})
