/*
 * Holds the fixed choices that fill the order form and serves them over three GET paths. Ids of
 * kinds and tags are not stored but computed from positions in the arrays. The publishing code
 * calls the same helpers to turn submitted ids back into names, so the order of the entries
 * matters to both sides.
 */
import { Hono } from 'hono'
import { refuse, respond } from '../shared/responses'

/** Types of orders. The type determines the fields of the order form. */
export const billTypes = [
  {
    id: 1,
    code: 'collaboration',
    name: '案件协作',
    description: '异地事务，就近委托当地律师代办',
    showItems: ['代为立案', '代为开庭', '阅卷复印', '会见当事人', '财产保全', '送达文书'],
    kinds: ['代为立案', '代为开庭', '阅卷复印', '会见当事人', '财产保全', '送达文书', '代为调解'],
  },
  {
    id: 2,
    code: 'archive',
    name: '异地查档',
    description: '工商、户籍、不动产档案，当地律师代查',
    showItems: ['工商内档', '户籍信息', '不动产档案', '婚姻登记', '车辆档案', '法院卷宗'],
    kinds: ['工商内档', '户籍信息', '不动产档案', '婚姻登记档案', '车辆档案', '法院卷宗'],
  },
  {
    id: 3,
    code: 'agency',
    name: '案件代理',
    description: '案源转介，寻找合适的代理律师',
    showItems: ['合同纠纷', '婚姻家事', '劳动争议', '刑事辩护', '交通事故', '知识产权'],
    kinds: ['合同纠纷', '婚姻家事', '劳动争议', '刑事辩护', '交通事故', '知识产权', '行政诉讼', '建设工程'],
  },
]
/**
 * An id is the type's id times 100 plus the position counted from 1: '阅卷复印', third under type 1,
 * gets 103. Append new names at the end, because inserting one shifts the ids after it.
 */
export const billKindsOf = ({ id, kinds }: (typeof billTypes)[number]) =>
  kinds.map((name, index) => ({ id: id * 100 + index + 1, name, parentId: id }))

const tagNames: Record<string, string[]> = {
  available_data: ['姓名', '身份证号码', '户籍地址', '车牌号码', '企业名称', '统一社会信用代码', '不动产坐落', '立案通知书'],
  special_requirement: ['当日办结', '原件邮寄', '拍照回传', '加盖档案专用章', '需持调查令'],
  cancel_reason: ['已找到合适的律师', '当事人已和解', '订单信息填写有误', '报价超出预算', '暂时不需要了'],
}
/**
 * The key's place in tagNames sets the hundreds, so available_data starts at 1,
 * special_requirement at 101 and cancel_reason at 201. A kind without an entry gives an empty
 * list, not an error.
 */
export const tagsOf = (kind: string) =>
  (tagNames[kind] ?? []).map((tagKey, index) => ({ id: Object.keys(tagNames).indexOf(kind) * 100 + index + 1, tagKey }))

export const kindChoices = () =>
  new Hono()
    .get('/appapi/lawMarketBizKind/getFirstList', (context) =>
      respond(
        context,
        billTypes.map(({ kinds: _, ...type }) => type),
      ),
    )
    .get('/appapi/lawMarketBizKind/getChildrenList/:code', (context) => {
      const type = billTypes.find(({ code }) => code === context.req.param('code'))
      return type ? respond(context, billKindsOf(type)) : refuse(context, '发单类型不存在')
    })
    .get('/appapi/tag/getSelectData/:kind', (context) => respond(context, tagsOf(context.req.param('kind'))))
