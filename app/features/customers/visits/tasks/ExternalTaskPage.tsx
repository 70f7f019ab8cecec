import { observer } from 'mobx-react-lite'
import CalendarIcon from '~icons/ph/calendar-blank'
import { BasePage } from '../../../../core/pages/BasePage'
import { useController } from '../../../../core/pages/NavigatorView'
import { TitleButton } from '../../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { TabPages } from '../../../../ui/tabs/TabPages'
import { ExternalTaskController, visitTabs } from './ExternalTaskController'
import { showDateRangeSheet } from './showDateRangeSheet'
import { VisitCard } from './VisitCard'

export const ExternalTaskPage = observer(function ExternalTaskPage() {
  const controller = useController(ExternalTaskController)
  const { visits } = controller
  return (
    <BasePage title="外访任务" right={<TitleButton label="按时间筛选" icon={<CalendarIcon />} onTap={() => showDateRangeSheet(visits)} />}>
      <TabPages
        tabs={visitTabs.map(({ label }) => label)}
        index={visits.tab}
        onChange={visits.selectTab}
        page={(tab) => (
          <RefreshableList
            list={visits.lists[tab]!}
            rowKey={({ id }) => id ?? ''}
            row={(visit) => <VisitCard visit={visit} tab={tab} controller={controller} />}
            divided
          />
        )}
      />
    </BasePage>
  )
})
