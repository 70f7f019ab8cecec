import type { ReactNode } from 'react'
import { FilterButtons, type FilteredList } from '../../../../ui/buttons/FilterButtons'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import styles from './showReportFilter.module.css'

const title = '筛选'

/** What is chosen in its rows stays, also when the user leaves without "筛选", but counts only with it. */
export function showReportFilter(report: FilteredList, rows: () => ReactNode) {
  showSheet(
    (close) => (
      <>
        <ClosableHeader title={title} onClose={close} />
        <div className={styles.rows}>{rows()}</div>
        <FilterButtons list={report} sure={title} onLeave={close} />
      </>
    ),
    { label: title },
  )
}
