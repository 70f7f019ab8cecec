import { observer } from 'mobx-react-lite'
import FilterIcon from '~icons/ph/funnel'
import { BasePage } from '../../../core/BasePage'
import { useController } from '../../../core/NavigatorView'
import { NoDataWidget } from '../../../ui/lists/NoDataWidget'
import { PullRefreshWidget } from '../../../ui/lists/PullRefreshWidget'
import { Rows } from '../../../ui/lists/Rows'
import { TitleButton } from '../TitleButton'
import { DealListController } from './DealListController'
import { DealRow } from './DealRow'
import { showFilterDrawer } from './showFilterDrawer'

export const DealListPage = observer(function DealListPage() {
  const controller = useController(DealListController)
  const { deals, options } = controller
  const filterButton = <TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showFilterDrawer(controller)} />
  return (
    <BasePage title="客户管理" right={filterButton}>
      <PullRefreshWidget list={deals} onRefresh={controller.refresh}>
        {deals.rows.length > 0 ? (
          <Rows
            list={deals}
            rowKey={({ userId, mobile }) => userId ?? mobile ?? ''}
            row={(user) => <DealRow user={user} options={options} />}
            divided
          />
        ) : (
          deals.status !== 'reloading' && <NoDataWidget />
        )}
      </PullRefreshWidget>
    </BasePage>
  )
})
