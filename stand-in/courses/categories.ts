/**
 * Turns an indented outline into linked categories, returned as one flat list in which parents
 * also hold their children.
 */
export interface CourseCategory {
  id: number
  parentId: number
  name: string
  children: CourseCategory[]
}

/** Indented lines are subcategories of the line above. */
const outline = `
销售技巧
  电话沟通
    开场与约见
    跟进与回访
  面谈成交
    了解需求
    说明报价
  异议处理
产品知识
  法律顾问
  合同审核
  债务追收
法律基础
  劳动用工
    入职与试用
    离职与补偿
  婚姻家事
  公司治理
案例研讨
  买卖合同纠纷
  民间借贷纠纷
  劳动争议
  房屋租赁纠纷
  交通事故责任
  建设工程纠纷
新人入职
  平台与制度
  第一周的工作
`

/** Returns all categories, parents before their children. */
export function readCategories(): CourseCategory[] {
  const path: CourseCategory[] = []
  return outline
    .trim()
    .split('\n')
    .map((line, index) => {
      // Two spaces make one level, and the path keeps the latest category of each level. The third
      // line, with four spaces, gets id 103 and parent 102; a line without indentation finds no
      // parent and gets parentId 0.
      const depth = line.search(/\S/) / 2
      const parent = path[depth - 1]
      const category: CourseCategory = { id: 101 + index, parentId: parent?.id ?? 0, name: line.trim(), children: [] }
      parent?.children.push(category)
      path[depth] = category
      return category
    })
}
