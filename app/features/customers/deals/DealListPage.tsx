import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { DealListController } from './DealListController'
import { DealRow } from './DealRow'
import { showFilterDrawer } from './showFilterDrawer'

export function DealListPage() {
  const controller = useController(DealListController)
  return (
    <BasePage title="客户管理" right={<TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showFilterDrawer(controller)} />}>
      <RefreshableList
        list={controller.deals}
        rowKey={({ userId, mobile }) => userId ?? mobile ?? ''}
        row={(user) => <DealRow user={user} options={controller.options} />}
        divided
        onRefresh={controller.refresh}
      />
    </BasePage>
  )
}
