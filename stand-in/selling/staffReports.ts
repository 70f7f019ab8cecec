import dayjs from 'dayjs'
import { Hono } from 'hono'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import type { World } from '../World'

interface Report {
  saleStaffCount: string
  rearStaffCount: string
}

const monthFormat = 'YYYY-MM'

/** How many people a unit has, month by month. The present month and the one before can still be changed. */
export function staffReports(world: World) {
  const changed = new Map<string, Report>()
  const keyOf = (userId: string, month: string) => `${userId} ${month}`
  const firstReport = (month: string): Report => {
    const monthsAgo = dayjs().startOf('month').diff(dayjs(month), 'month')
    return monthsAgo === 0
      ? { saleStaffCount: '0', rearStaffCount: '0' }
      : { saleStaffCount: String(Math.max(3, 18 - monthsAgo)), rearStaffCount: String(Math.max(1, 6 - Math.floor(monthsAgo / 4))) }
  }
  const canChange = (month: string) => month <= dayjs().format(monthFormat) && month >= dayjs().subtract(1, 'month').format(monthFormat)

  return new Hono()
    .get('/appapi/app/target/getReportData', (context) => {
      const { yearMonth = '' } = context.req.query()
      const report = changed.get(keyOf(userOf(world, context).userId, yearMonth)) ?? firstReport(yearMonth)
      return answer(context, { ...report, isEdit: canChange(yearMonth), showReport: true })
    })
    .post('/appapi/app/target/editReportData', async (context) => {
      const { yearMonth, saleStaffCount, rearStaffCount } = await bodyOf(context)
      if (!canChange(yearMonth)) return refuse(context, '该月份已不能修改')
      if (![saleStaffCount, rearStaffCount].every((count) => /^\d{1,8}$/.test(count))) return refuse(context, '输入格式有误')
      changed.set(keyOf(userOf(world, context).userId, yearMonth), { saleStaffCount, rearStaffCount })
      return answer(context, null, { msg: '报备成功' })
    })
}
