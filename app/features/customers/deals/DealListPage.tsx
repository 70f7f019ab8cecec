import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { showFilterDrawer } from '../../../ui/sheets/showFilterDrawer'
import { DealFilterForm } from './DealFilterForm'
import { DealListController } from './DealListController'
import { DealRow } from './DealRow'

export function DealListPage() {
  const controller = useController(DealListController)
  const filter = () => showFilterDrawer(controller, () => <DealFilterForm controller={controller} />)
  return (
    <BasePage title="客户管理" right={<TitleButton label="筛选" icon={<FilterIcon />} onTap={filter} />}>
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
