/*
 * Serves the two department reports and saves changes to targets and remarks. The reports filter
 * departments, have their rows built by `createDayFigures` or `departmentRows`, and return the
 * requested page. The changes write into the target object found by its id, which is the one the
 * monthly report reads through `business.targets`.
 */
import { Hono } from 'hono'
import { dayRule, validate } from '../../shared/refusals'
import { bodyOf, refuse, requestedPageOf, respond } from '../../shared/responses'
import type { Business } from '../Business'
import { matchesTenantType } from '../matchesTenantType'
import { sorted } from '../sorted'
import { createDayFigures, departmentRows, total } from './departmentFigures'
import { monthProgress } from './periodFigures'

const wholeOrEmpty = /^\d*$/
const amountOrEmpty = /^(\d+(\.\d+)?)?$/

/** Boards of the partners' departments, and changes of their targets. */
export const departmentBoards = (business: Business) =>
  new Hono()
    .get('/appapi/warzone/getDaysDataGather', (context) => {
      // The day is checked first because `createDayFigures` cuts its text by position.
      const query = validate(context.req.query(), { monthStart: dayRule })
      const { monthStart, searchKey = '', orderBy } = query
      const departments = business.sellers.departments
        .filter(matchesTenantType(query.agentTenantType))
        .filter(({ agentName }) => agentName.includes(searchKey))
      const figuresOf = createDayFigures(business, monthStart)
      const rows = departments.map((department) => ({ agentTag: department.agentTag, ...figuresOf([department], department.agentName) }))
      const [key, direction] = (orderBy ?? '').split(' ')
      // An empty group yields the column names of this month, so a 30-day month does not accept
      // "userCount_31". `orderBy` holds key and direction, as in "sumSaleAmount desc".
      const sortedRows = orderBy ? sorted(rows, key, direction, ['agentTag', ...Object.keys(figuresOf([], total))]) : rows
      if (!sortedRows) return refuse(context, '不支持该排序')
      // The total is added after sorting and paging. It therefore ends each page, covers the
      // departments of all pages and is not counted in `total`.
      return respond(context, {
        total: rows.length,
        rows: rows.length ? [...requestedPageOf(sortedRows, query), figuresOf(departments, total)] : [],
      })
    })
    .get('/appapi/warzone/getDataGather', (context) => {
      const query = context.req.query()
      const rows = departmentRows(business, query)
      // Here the sum rows are ordinary rows: they are counted and paged with the others.
      return respond(context, { total: rows.length, rows: requestedPageOf(rows, query), schedule: monthProgress(query).timePlan })
    })
    .post('/appapi/app/target/updateTarget', async (context) => {
      const { id, yearCountTarget, saleAmountTarget } = await bodyOf(context)
      const target = business.targets.withId(id)
      if (!target) return refuse(context, '该任务不存在')
      // Both texts are checked before anything is written, so a refused request changes neither
      // target. Null and missing values fail too, as they are tested as the words "null" and
      // "undefined".
      if (!wholeOrEmpty.test(yearCountTarget) || !amountOrEmpty.test(saleAmountTarget)) return refuse(context, '任务格式不正确')
      // The empty text removes a target. `Number('')` would set it to 0 instead.
      const parseNumber = (text: string) => (text === '' ? null : Number(text))
      Object.assign(target, { yearCountTarget: parseNumber(yearCountTarget), saleAmountTarget: parseNumber(saleAmountTarget) })
      return respond(context)
    })
    .post('/appapi/app/target/updateRemark', async (context) => {
      const { id, remark } = await bodyOf(context)
      const target = business.targets.withId(id)
      if (!target) return refuse(context, '该任务不存在')
      target.remark = remark
      return respond(context)
    })
