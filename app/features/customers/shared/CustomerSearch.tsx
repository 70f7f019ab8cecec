import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { PagedList } from '../../../core/PagedList'
import { bind } from '../../../ui/fields/bind'
import { RefreshableList } from '../../../ui/lists/RefreshableList'
import { SearchBar } from '../../../ui/SearchBar'
import styles from './CustomerSearch.module.css'

interface CustomerSearchProps<Customer> {
  controller: { keyword: string; customers: PagedList<Customer, any>; search: () => Promise<void> }
  row: (customer: Customer) => ReactNode
  /** Shown when nobody was found; null shows nothing. */
  empty?: ReactNode
}

/** Customers by their name. */
export const CustomerSearch = observer(function CustomerSearch<Customer extends { id: number | bigint | null }>({
  controller,
  ...list
}: CustomerSearchProps<Customer>) {
  return (
    <div className={styles.page}>
      <SearchBar hint="搜索客户名称" {...bind(controller, 'keyword')} onSearch={() => void controller.search()} />
      <RefreshableList {...list} list={controller.customers} rowKey={({ id }) => id ?? ''} divided />
    </div>
  )
})
