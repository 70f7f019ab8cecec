import { observer } from 'mobx-react-lite'
import CalendarIcon from '~icons/ph/calendar-blank'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { TabPages } from '../../../ui/tabs/TabPages'
import { TitleButton } from '../../customers/TitleButton'
import { ExternalTaskController, taskTypes } from './ExternalTaskController'
import { showDateRangeSheet } from './showDateRangeSheet'
import { VisitList } from './VisitList'

export const ExternalTaskPage = observer(function ExternalTaskPage() {
  const controller = useController(ExternalTaskController)
  return (
    <BasePage
      title="外访任务"
      right={<TitleButton label="按时间筛选" icon={<CalendarIcon />} onTap={() => showDateRangeSheet(controller)} />}
    >
      <TabPages
        tabs={taskTypes.map(({ label }) => label)}
        index={controller.tab}
        onChange={controller.selectTab}
        page={(tab) => <VisitList controller={controller} tab={tab} />}
      />
    </BasePage>
  )
})
