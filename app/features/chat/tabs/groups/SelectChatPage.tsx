import { observer } from 'mobx-react-lite'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { bind } from '../../../../ui/fields/bind'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../../ui/SearchBar'
import { GroupRow } from './GroupRow'
import { SelectChatController } from './SelectChatController'

export const SelectChatPage = observer(function SelectChatPage() {
  const controller = useController(SelectChatController)
  return (
    <BasePage title="选择一个聊天" top={<SearchBar hint="搜索" {...bind(controller, 'groupName')} onSearch={controller.search} />}>
      <RefreshableList
        list={controller.groups}
        rowKey={({ groupId }) => groupId ?? ''}
        row={(group) => <GroupRow group={group} onTap={() => controller.choose(group)} />}
      />
    </BasePage>
  )
})
