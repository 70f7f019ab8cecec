/*
 * Reads and changes the monthly staff counts of the seller to whom the logged-in user belongs.
 * Both routes share canChange, so the isEdit flag in a report follows the same rule as an edit.
 */
import dayjs from 'dayjs'
import { Hono } from 'hono'
import { bodyOf, refuse, respond, userOf } from '../shared/responses'
import type { World } from '../World'

const monthFormat = 'YYYY-MM'

/** The reported numbers of employees, by month. Only the current month and the previous one can be changed. */
export function staffReports(world: World) {
  const { staffCounts, sellerOf } = world.business
  // With the year first and two-digit months, text order is time order: "09" sorts before "10". An
  // empty month fails the lower bound.
  const canChange = (month: string) => month <= dayjs().format(monthFormat) && month >= dayjs().subtract(1, 'month').format(monthFormat)

  return new Hono()
    .get('/appapi/app/target/getReportData', (context) => {
      const { yearMonth = '' } = context.req.query()
      const { sale, rear } = staffCounts.reportOf(sellerOf(userOf(world, context)), yearMonth) ?? { sale: 0, rear: 0 }
      const counts = { saleStaffCount: String(sale), rearStaffCount: String(rear) }
      return respond(context, { ...counts, isEdit: canChange(yearMonth), showReport: true })
    })
    .post('/appapi/app/target/editReportData', async (context) => {
      const { yearMonth, saleStaffCount, rearStaffCount } = await bodyOf(context)
      if (!canChange(yearMonth)) return refuse(context, '该月份已不能修改')
      // The test converts to text first, so 12 and "12" both pass, while signs, decimals and nine
      // digits are refused.
      if (![saleStaffCount, rearStaffCount].every((count) => /^\d{1,8}$/.test(count))) return refuse(context, '输入格式有误')
      staffCounts.report(sellerOf(userOf(world, context)), yearMonth, { sale: Number(saleStaffCount), rear: Number(rearStaffCount) })
      return respond(context, null, { msg: '报备成功' })
    })
}
