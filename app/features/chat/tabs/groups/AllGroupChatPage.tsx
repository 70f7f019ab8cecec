import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { TabPages } from '../../../../ui/tabs/TabPages'
import { AllGroupChatController, groupKinds } from './AllGroupChatController'
import { GroupRow } from './GroupRow'

export const AllGroupChatPage = observer(function AllGroupChatPage() {
  const { groups, openChat } = useController(AllGroupChatController)
  return (
    <BasePage
      title="所有群聊"
      top={
        <SearchBar
          hint="搜索"
          value={groups.filter.groupName}
          onChange={(text) => (groups.filter.groupName = text)}
          onSearch={groups.search}
        />
      }
    >
      <TabPages
        tabs={groupKinds}
        index={groups.tab}
        onChange={groups.selectTab}
        page={(tab) => (
          <RefreshableList
            list={groups.lists[tab]!}
            rowKey={({ groupId }) => groupId ?? ''}
            row={(group) => <GroupRow group={group} onTap={() => void openChat(group)} />}
          />
        )}
      />
    </BasePage>
  )
})
