import { BasePage } from '../../../core/pages/BasePage'
import { useController } from '../../../core/pages/NavigatorView'
import { NoDataLine } from '../../../ui/lists/NoDataLine'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchHead } from './SearchHead'
import { WordOrderCard } from './WordOrderCard'
import { WordOrderSearchController } from './WordOrderSearchController'

/** The work orders of a group. */
export function WordOrderSearchPage() {
  const { wordOrders, openWordOrder } = useController(WordOrderSearchController)
  return (
    <BasePage label="工单" barBackground="#ffffff" top={<SearchHead />}>
      <RefreshableList
        list={wordOrders}
        rowKey={({ id }) => id ?? ''}
        row={(wordOrder) => <WordOrderCard wordOrder={wordOrder} onOpen={openWordOrder} />}
        empty={<NoDataLine text="暂无数据" />}
      />
    </BasePage>
  )
}
