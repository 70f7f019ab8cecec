import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { PagedList } from '../../../core/lists/PagedList'
import { BasePage } from '../../../core/pages/BasePage'
import { bind } from '../../../ui/fields/bind'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'

interface CustomerSearchPageProps<Customer> {
  title: string
  controller: { keyword: string; customers: PagedList<Customer, any>; search: () => Promise<unknown> }
  autoFocus?: boolean
  row: (customer: Customer) => ReactNode
  /** Shown when nobody was found; null shows nothing. */
  empty?: ReactNode
}

/** Finds customers by their name. */
export const CustomerSearchPage = observer(function CustomerSearchPage<Customer extends { id: number | bigint | null }>({
  title,
  controller,
  autoFocus,
  ...list
}: CustomerSearchPageProps<Customer>) {
  const { customers, search } = controller
  const searchBar = <SearchBar hint="搜索客户名称" {...bind(controller, 'keyword')} onSearch={() => void search()} autoFocus={autoFocus} />
  return (
    <BasePage title={title} top={searchBar}>
      <RefreshableList {...list} list={customers} rowKey={({ id }) => id ?? ''} divided />
    </BasePage>
  )
})
