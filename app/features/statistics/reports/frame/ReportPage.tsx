import { observer } from 'mobx-react-lite'
import { type ReactNode, useMemo } from 'react'
import FilterIcon from '~icons/ph/funnel'
import { writeJson } from '../../../../records/json'
import { TitleButton } from '../../../../ui/buttons/TitleButton'
import { DataGrid } from '../../../../ui/grid/DataGrid'
import { UntilRead } from '../../../../ui/lists/UntilRead'
import { Pager } from './Pager'
import type { ReportController, Shown } from './ReportController'
import { ReportFrame } from './ReportFrame'
import styles from './ReportPage.module.css'
import type { ReportTable } from './ReportTable'
import { showReportFilter } from './showReportFilter'

interface ReportPageProps<Filter extends object, Answer, Row> {
  controller: ReportController<Filter, Answer, any>
  /** A function gets the filter of the report that is shown. */
  title: string | ((filter: Filter) => string)
  /** Returns the table. It may depend only on its argument, because the result is memoized. */
  table: (shown: Shown<Filter, Answer>) => ReportTable<Row>
  /** How far the period has gone, for the title bar. */
  progress?: (answer: Answer) => string | null
  /** The rows of the filter sheet. */
  filters?: () => ReactNode
}

export const ReportPage = observer(function ReportPage<Filter extends object, Answer, Row>(props: ReportPageProps<Filter, Answer, Row>) {
  const { controller, title, table: tableOf, progress, filters } = props
  const { report, screen, refresh, sortBy, turnTo } = controller
  const { value: answer, shown: question } = report
  const table = useMemo(() => answer && question && tableOf({ question, answer }), [answer, question, tableOf])
  const name = typeof title === 'string' ? title : title((question ?? controller).filter)
  const hasRows = Boolean(table?.rows.length)
  const right = (
    <>
      {progress && <span className={styles.progress}>进度：{(answer && progress(answer)) ?? 0}</span>}
      {filters && <TitleButton label="筛选" icon={<FilterIcon />} onTap={() => showReportFilter(controller, filters)} />}
    </>
  )
  const pager = question && table?.pages ? <Pager page={question.pageNum} pages={table.pages} onTurn={turnTo} /> : null
  return (
    <ReportFrame title={name} right={right} screen={screen} hasTable={hasRows} pager={pager}>
      {question && table && hasRows && (
        <DataGrid
          columns={table.columns}
          rows={table.rows}
          subject={writeJson(question)}
          storeyHeight={table.storeyHeight}
          scale={screen.scale}
          sorting={{ by: question.order, isDescending: question.desc }}
          onSort={sortBy}
          // Reports without pages can't be sorted, so a tap on a title does the same as a tap on a cell.
          onTitleTap={table.pages === undefined ? screen.toggle : undefined}
          onTap={screen.toggle}
          onRefresh={refresh}
        />
      )}
      {!hasRows && <UntilRead answer={report} />}
    </ReportFrame>
  )
})
