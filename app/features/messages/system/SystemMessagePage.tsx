import { observer } from 'mobx-react-lite'
import SettingsIcon from '~icons/ph/gear-six'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { pushNamed } from '../../../core/pages/navigator'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { MessageCard } from './MessageCard'
import { ModuleBar } from './ModuleBar'
import { SystemMessageController } from './SystemMessageController'

/** Messages from the company to the user, grouped by modules such as 客户 and 订单. */
export const SystemMessagePage = observer(function SystemMessagePage() {
  const { modules, selectedModule, selectModule, messages, openMessage } = useController(SystemMessageController)
  const settingsButton = <TitleButton label="消息通知设置" icon={<SettingsIcon />} onTap={() => void pushNamed('/systemMessageSet')} />
  const moduleBar = modules.length > 0 && <ModuleBar modules={modules} selected={selectedModule} onSelect={selectModule} />
  return (
    <BasePage title="系统消息列表" right={settingsButton} top={moduleBar}>
      <RefreshableList
        list={messages}
        rowKey={({ id }) => id ?? ''}
        row={(message) => <MessageCard message={message} onOpen={openMessage} />}
      />
    </BasePage>
  )
})
