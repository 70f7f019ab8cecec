import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, queriesTo, refuseOnce } from '../../../../test/app'
import { button } from '../../../../test/button'
import { waitForResponses } from '../../../../test/waitForResponses'
import { StaleData } from '../../../core/events'

const path = '/appapi/courseCategory/getCourseList'
const lastQuery = () => queriesTo(path).at(-1)
const courseListBody = (...rows: [name: string, categoryName: string][]) =>
  envelope({ total: rows.length, rows: rows.map(([name, categoryName], id) => ({ id, name, categoryName })) })

test('groups the courses of a tab by category, and ignores late responses', async () => {
  await openApp('/course', {
    before: () => answerInstead({ path, body: courseListBody(['合同一', '合同'], ['劳动一', '劳动'], ['合同二', '合同']), times: 1 }),
  })
  await expect.element(page.getByRole('heading', { name: '合同 共 2 课时' })).toBeVisible()
  await expect.element(page.getByRole('heading', { name: '劳动 共 1 课时' })).toBeInTheDocument()
  expect(page.getByText('课时').elements()).toHaveLength(2)

  const respond = answerLater({ path, body: courseListBody(['来晚了', '产品']), times: 1 })
  await page.getByRole('tab', { name: '产品知识' }).click()
  await expect.element(page.getByText('合同一')).not.toBeInTheDocument()
  await page.getByRole('tab', { name: '法律基础' }).click()
  await expect.element(button('劳动用工')).toBeVisible()
  await expect.element(page.getByText('入职与试用入门')).toBeVisible()
  await respond()
  expect(page.getByText('来晚了').query()).toBeNull()

  const tabsPath = '/appapi/courseCategory/courseCategoryName'
  StaleData.fire() // reloads the tabs
  await expect.poll(() => queriesTo(tabsPath)).toHaveLength(2)
  await waitForResponses(tabsPath)
  await expect.element(page.getByRole('tab', { name: '法律基础' })).toHaveAttribute('aria-selected', 'true')

  const respondWithTree = answerLater({ path: '/appapi/courseCategory/getCategoryTree', times: 1 })
  await button('选择子分类').click()
  await page.getByRole('tab', { name: '产品知识' }).click()
  await respondWithTree()
  expect(page.getByRole('dialog').query()).toBeNull()
})

test('a category selected in the tree filters the courses once the user confirms it, until the filter is reset', async () => {
  await openApp('/course')
  await page.getByRole('tab', { name: '案例研讨' }).click()
  await expect.element(page.getByText('买卖合同纠纷第1案')).toBeVisible()
  await page.getByRole('tab', { name: '销售技巧' }).click()
  await button('选择子分类').click()
  const item = (name: string) => page.getByRole('treeitem', { name })
  await item('面谈成交（6）').click()
  await item('电话沟通（5）').click()
  await expect.element(item('了解需求')).not.toBeInTheDocument()
  await item('跟进与回访（3）').click()
  const requestCount = queriesTo(path).length
  expect(requestCount).toBe(3)
  await button('确定').click()
  await expect.element(button('跟进与回访')).toBeVisible()
  await expect.element(button('电话沟通')).toHaveAttribute('aria-current')
  await expect.poll(lastQuery).toMatchObject({ categoryId: '104', pageNum: '1' })

  await button('跟进与回访').click()
  await expect.element(item('跟进与回访（3）')).toHaveAttribute('aria-selected', 'true')
  await button('重置').click()
  await expect.element(button('选择子分类')).toBeVisible()
  await expect.poll(lastQuery).toMatchObject({ categoryId: '101', pageNum: '1' })

  await button('电话沟通').click()
  await button('选择子分类').click()
  await item('跟进与回访').click()
  await button('确定').click()
  await expect.poll(lastQuery).toMatchObject({ categoryId: '104' })
  await button('电话沟通').click()
  await expect.poll(lastQuery).toMatchObject({ categoryId: '102' })
})

test('filters by learning progress', async () => {
  await openApp('/course')
  await expect.element(page.getByText('首次电话怎么打').last()).toBeVisible()
  await button('全部').last().click()
  await button('未学习').click()
  await expect.element(page.getByText('了解需求：实战演练')).toBeVisible()
  expect(lastQuery()).toMatchObject({ learnStatus: '0' })
})

test('shows a message instead of an empty category tree', async () => {
  await openApp('/course')
  await button('异议处理').click()
  await button('选择子分类').click()
  await expect.element(page.getByRole('dialog').getByText('暂无数据')).toBeVisible()
})

test('retrying the courses also retries the subcategories', async () => {
  const refuseLists = () => {
    refuseOnce(path, '服务繁忙')
    refuseOnce('/appapi/courseCategory/childCategoryName', '服务繁忙')
  }
  await openApp('/course', { before: refuseLists })
  await button(/点击重试/).click()
  await expect.element(button('电话沟通')).toBeVisible()
  await expect.element(page.getByRole('heading', { name: '开场与约见' })).toBeVisible()
})
