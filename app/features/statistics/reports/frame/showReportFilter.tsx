import type { ReactNode } from 'react'
import { FilterButtons, type SearchableList } from '../../../../ui/buttons/FilterButtons'
import { ClosableHeader } from '../../../../ui/overlays/ClosableHeader'
import { showSheet } from '../../../../ui/sheets/showSheet'
import styles from './showReportFilter.module.css'

const title = '筛选'

/** Opens the filter sheet of a report. Choices are kept even if the user closes the sheet, but apply only after "筛选". */
export function showReportFilter(report: SearchableList, rows: () => ReactNode) {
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
