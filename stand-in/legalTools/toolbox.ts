/*
 * Builds the toolbox from a table of categories, numbering categories and tools by their position.
 * The fee category is generated from `calculators`, so a new calculator appears here and gets its
 * page address without further changes.
 */
import { type IconName, signIcon } from '../shared/icons'
import { calculators } from './calculators'

type Tool = [name: string, icon: IconName, address: string]

/** Tools by category. Addresses of the company's own pages begin with a slash. */
const categories: Record<string, Tool[]> = {
  费用计算: Object.entries(calculators).map(([key, { name }]) => [name, 'page', `/article/calculators/${key}`]),
  案件查询: [
    ['裁判文书', 'page', 'https://wenshu.court.gov.cn'],
    ['执行信息', 'person', 'https://zxgk.court.gov.cn'],
    ['庭审直播', 'megaphone', 'https://tingshen.court.gov.cn'],
    ['审判流程', 'clock', 'https://splcgk.court.gov.cn'],
  ],
  企业查询: [
    ['企业信用', 'bag', 'https://www.gsxt.gov.cn'],
    ['信用中国', 'person', 'https://www.creditchina.gov.cn'],
    ['商标查询', 'page', 'https://sbj.cnipa.gov.cn'],
  ],
  法规查询: [
    ['法律法规', 'page', 'https://flk.npc.gov.cn'],
    ['司法解释', 'megaphone', 'https://www.court.gov.cn'],
  ],
  平台指引: [
    ['案源市场', 'place', '/h5/582'],
    ['退款规则', 'clock', '/h5/581'],
    ['钱包提现', 'bag', '/h5/580'],
  ],
}
/**
 * Matched to the categories by position, so a sixth category needs a sixth colour.
 */
const colours = ['#0074fc', '#ff8a1f', '#17a673', '#7c5cdb', '#d9534f']

/**
 * The third tool of the second category gets the id 202. Reordering tools or categories therefore
 * changes their ids. Only addresses with a leading slash get `origin` put in front.
 */
export const toolbox = (origin: string) =>
  Object.entries(categories).map(([categoryName, tools], index) => ({
    id: index + 1,
    categoryName,
    toolBoxList: tools.map(([name, icon, address], toolIndex) => ({
      id: (index + 1) * 100 + toolIndex,
      categoryId: index + 1,
      name,
      icon: signIcon(icon, colours[index]!),
      linkType: 1,
      linkTypeName: '网页',
      linkUrl: address.startsWith('/') ? origin + address : address,
    })),
  }))
