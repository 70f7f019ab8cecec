import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { PagedList } from '../../core/PagedList'
import { RefreshableList } from '../../ui/lists/RefreshableList'
import styles from './CustomerList.module.css'

interface CustomerListProps<Customer> {
  list: PagedList<Customer, any>
  row: (customer: Customer) => ReactNode
  /** Below the last row. */
  end?: ReactNode
}

/** Customers, page by page. Where the rows are not those that were asked for last, it says so. */
export const CustomerList = observer(function CustomerList<Customer extends { id: number | bigint | null }>({
  list,
  ...rows
}: CustomerListProps<Customer>) {
  const isOutdated = list.status === 'reloadFailed' && list.rows.length > 0
  return (
    <div className={styles.whole}>
      <RefreshableList
        {...rows}
        list={list}
        rowKey={({ id }) => id ?? ''}
        divided
        empty={null}
        header={
          isOutdated && (
            <button type="button" className={styles.outdated} onClick={() => void list.reload()}>
              获取失败，点击重试
            </button>
          )
        }
      />
    </div>
  )
})
