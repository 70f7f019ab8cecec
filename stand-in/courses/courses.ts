/*
 * Makes up the course list from the category tree. Each category without children gets its names
 * from a fixed list, a pattern or a numbered series, and the courses are then numbered in that
 * order. Each course refers to its category object itself, so callers can match categories by
 * identity.
 */
import { svgAddress } from '../shared/drawings'
import { hoursAgo } from '../shared/times'
import type { CourseCategory } from './categories'

export interface Course {
  id: number
  name: string
  category: CourseCategory
  cover: string
  createTime: string
}

/** Names of courses by category. Other categories get generated names. */
const courseNames: Record<string, string[]> = {
  开场与约见: ['首次电话怎么打：从问候到约见', '前三十秒说什么'],
  异议处理: ['客户说“再考虑考虑”时怎么办', '客户嫌贵，先别急着降价'],
  法律顾问: ['十分钟讲清常年法律顾问的价值', '小微企业为什么也需要法律顾问'],
  合同审核: ['合同审核服务的交付流程', '收到合同后先看哪五处'],
  离职与补偿: ['劳动仲裁案件的咨询要点', '经济补偿金怎么算'],
}
const defaultNamesFor = (category: string) => [`${category}入门`, `${category}：常见误区`, `${category}：实战演练`]
/**
 * Applies to each of the six subcategories of case studies, which makes 2400 courses.
 */
const casesPerCategory = 400

const colours = ['#0151ca', '#17806d', '#8a5a2b', '#6a4fb3', '#b0465f']

const createCover = (words: string, colour: string) =>
  svgAddress(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 260 160"><rect width="260" height="160" fill="${colour}"/><circle cx="230" cy="20" r="80" fill="white" opacity=".12"/><circle cx="20" cy="160" r="60" fill="white" opacity=".08"/><text x="20" y="92" font-size="32" font-weight="bold" fill="white" font-family="sans-serif">${words}</text></svg>`,
  )

/** Creates two or three courses for each category without subcategories, but hundreds for each category of case studies. */
export function createExampleCourses(categories: CourseCategory[]): Course[] {
  const casesCategory = categories.find(({ name }) => name === '案例研讨')!
  const namesFor = ({ name, parentId }: CourseCategory) =>
    parentId === casesCategory.id
      ? Array.from({ length: casesPerCategory }, (_, index) => `${name}第${index + 1}案`)
      : (courseNames[name] ?? defaultNamesFor(name))
  // Ids are given after flattening, so they run on across categories: the first one has 6001 and
  // 6002, the next 6003 to 6005. A change to the outline or the names shifts all later ids and
  // creation times.
  return categories
    .filter(({ children }) => children.length === 0)
    .flatMap((category, index) => {
      // Created once per category and shared by its courses. The colours repeat after five
      // categories.
      const picture = createCover(category.name, colours[index % colours.length]!)
      return namesFor(category).map((name) => ({ name, category, cover: picture }))
    })
    .map((course, index) => ({ ...course, id: 6001 + index, createTime: hoursAgo(30 + index * 5) }))
}

/** Returns the courses that the workbench shows as new. */
export const newCoursesOf = (courses: Course[]) =>
  courses.filter(({ name }) => Object.values(courseNames).some(([first]) => first === name))
