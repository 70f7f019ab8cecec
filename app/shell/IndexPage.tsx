import { observer } from 'mobx-react-lite'
import { useController } from '../core/pages/NavigatorView'
import { BottomTabs } from '../ui/tabs/BottomTabs'
import { ShellController } from './ShellController'

/** The main page, with a bottom tab for each area that the user may use. */
export const IndexPage = observer(function IndexPage() {
  const { tabs, selectedTab, selectTab } = useController(ShellController)
  return <BottomTabs tabs={tabs} index={tabs.indexOf(selectedTab)} onChange={(index) => selectTab(tabs[index]!)} />
})
