import type { ReactNode } from 'react'
import type { PagedList } from '../../../../core/lists/PagedList'
import { RefreshableList } from '../../../../ui/lists/RefreshableList'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import styles from './showShopItems.module.css'

/** Lists products or orders to choose from. The list is reloaded each time. */
export function showShopItems<T extends { id: number | bigint | null }>(
  title: string,
  list: PagedList<T, any>,
  row: (item: T, close: () => void) => ReactNode,
) {
  list.clear()
  void list.reload()
  showSheet(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <div className={styles.offers}>
          <RefreshableList list={list} rowKey={({ id }) => id ?? ''} row={(item) => row(item, close)} />
        </div>
      </>
    ),
    { label: title, height: 'calc(100% - 150px)' },
  )
}
