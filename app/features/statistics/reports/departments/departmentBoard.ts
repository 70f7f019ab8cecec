import type { WarzoneMonthDataEntity, WarzoneMonthDataRows } from '../../../../records/warZone'
import type { GridHeading } from '../../../../ui/grid/GridColumn'
import { chosenTenantType } from '../../chosenTenantType'
import { buildGridColumnItem } from '../frame/buildGridColumnItem'
import { countPages } from '../frame/ReportTable'

const pageSize = 10

/** Request parameters for the targets and results of departments, in a week or a month. */
export const departmentParams = (monthStart: string, weekStart: string | null, pageNum: number) => ({
  monthStart,
  weekStart,
  searchKey: '',
  pageNum,
  agentTenantType: chosenTenantType(),
  pageSize,
  orderBy: '',
})

/** The columns that the boards of a week and of a month share. */
export const departmentColumns = (rateTitle: string): GridHeading<WarzoneMonthDataRows>[] => [
  buildGridColumnItem('战区', 'warzoneName', 100),
  buildGridColumnItem('战区副总裁', 'warzoneStaffName', 150),
  buildGridColumnItem('部门名称', 'agentName', 100),
  buildGridColumnItem('负责人', 'principalName'),
  buildGridColumnItem('任务年数', 'yearCountTarget'),
  buildGridColumnItem('实际完成', 'sumYearCount', 100),
  buildGridColumnItem(rateTitle, 'yearReachRate', 100),
  buildGridColumnItem('销售额', 'saleAmountTarget'),
  buildGridColumnItem('实际完成', 'sumSaleAmount'),
  buildGridColumnItem(rateTitle, 'saleReachRate'),
  {
    title: '月初人数',
    columns: [buildGridColumnItem('销售', 'startSaleStaffCount'), buildGridColumnItem('后勤', 'startRearStaffCount')],
  },
]

export const departmentTable = (columns: GridHeading<WarzoneMonthDataRows>[], { rows, total }: WarzoneMonthDataEntity) => ({
  columns,
  rows: rows ?? [],
  pages: countPages(total, pageSize),
})
