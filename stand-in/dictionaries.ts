/*
 * Answers requests for the options of a form field by looking up the dictionary's name in one
 * table and turning its pairs into rows. The product lines come from the selling code, so forms
 * and packages share the same list.
 */
import { Hono } from 'hono'
import { productLines } from './selling/packages'
import { type DictionaryEntry, dictionaryRows } from './shared/dictionaryRows'
import { respond } from './shared/responses'
import type { Area } from './World'

const dictionaryEntries: Record<string, DictionaryEntry[]> = {
  staff_feedback_type: [
    ['1', '功能异常'],
    ['2', '产品建议'],
    ['3', '体验问题'],
    ['4', '数据有误'],
    ['5', '其他'],
  ],
  staff_feedback_app_type: [
    ['1', '协作端'],
    ['2', '用户端'],
    ['3', '小程序'],
    ['4', '管理后台'],
  ],
  case_type: [
    ['1', '合同纠纷'],
    ['2', '债权债务'],
    ['3', '劳动争议'],
    ['4', '婚姻家庭'],
    ['5', '知识产权'],
    ['6', '刑事辩护'],
  ],
  group_type: [
    ['1', '工作群'],
    ['2', '项目群'],
    ['3', '培训群'],
    ['4', '部门群'],
  ],
  product_line_type: productLines,
}

/** Options of form fields, by the name of their dictionary. */
export const dictionaries: Area = () =>
  new Hono().get('/appapi/dict/type/list', (context) => {
    // A request without a `dictType` ends in a 404 response, not in an empty list, as does one
    // with a misspelt name.
    const dictType = context.req.query('dictType') ?? ''
    const entries = dictionaryEntries[dictType]
    return entries ? respond(context, dictionaryRows(dictType, entries)) : context.notFound()
  })
