import { observer } from 'mobx-react-lite'
import PersonIcon from '~icons/ph/user-circle'
import PersonChosenIcon from '~icons/ph/user-circle-fill'
import StudioIcon from '~icons/ph/video-camera'
import StudioChosenIcon from '~icons/ph/video-camera-fill'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { BottomTabs } from '../../../ui/tabs/BottomTabs'
import { DigitalHumanHomeView } from '../home/DigitalHumanHomeView'
import { DigitalHumanMineView } from '../mine/DigitalHumanMineView'
import { DigitalHumanIndexController } from './DigitalHumanIndexController'

const tabs = [
  { label: '数字人', Icon: StudioIcon, SelectedIcon: StudioChosenIcon, Page: DigitalHumanHomeView },
  { label: '个人中心', Icon: PersonIcon, SelectedIcon: PersonChosenIcon, Page: DigitalHumanMineView },
]
/** The colour of each tab behind the phone's status bar. */
const tabBackgrounds = ['#000000', '#dcebff']

/** The studio, with a home tab and the personal centre. */
export const DigitalHumanIndexView = observer(function DigitalHumanIndexView() {
  const controller = useController(DigitalHumanIndexController)
  const select = (tab: number) => {
    controller.selectedTab = tab
  }
  return (
    <BasePage label="数字人" background={tabBackgrounds[controller.selectedTab]}>
      <BottomTabs tabs={tabs} index={controller.selectedTab} onChange={select} />
    </BasePage>
  )
})
