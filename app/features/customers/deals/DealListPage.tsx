import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { TitleButton } from '../../../ui/buttons/TitleButton'
import { FormRows } from '../../../ui/forms/FormRows'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { showFilterDrawer } from '../../../ui/sheets/showFilterDrawer'
import { DealListController } from './DealListController'
import { DealRow } from './DealRow'

export function DealListPage() {
  const controller = useController(DealListController)
  const filter = () => showFilterDrawer(controller.deals, () => <FormRows form={controller.filter} />)
  return (
    <BasePage title="客户管理" right={<TitleButton label="筛选" icon={<FilterIcon />} onTap={filter} />}>
      <RefreshableList
        list={controller.deals.shownList}
        rowKey={({ userId, mobile }) => userId ?? mobile ?? ''}
        row={(user) => <DealRow user={user} options={controller.options} />}
        divided
        onRefresh={controller.refresh}
      />
    </BasePage>
  )
}
