import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'

const tools = (count: number, linkUrl?: string) => Array.from({ length: count }, (_, id) => ({ id, name: `工具${id}`, linkUrl }))

test('choosing a category scrolls to its tools, and a tool opens its page', async () => {
  const categories = [
    { id: 1, categoryName: '计算', toolBoxList: tools(5) },
    { id: 2, categoryName: '筹备中' },
    { id: 3, categoryName: '查询', toolBoxList: [{ id: 7, name: '文书', linkUrl: 'https://tools.test/?a=1' }] },
    { id: 4, categoryName: '其他', toolBoxList: [{ id: 40, name: '错误', linkUrl: 'javascript:open("http://tools.test")' }, ...tools(40)] },
  ]
  await openApp('/aiTools', { before: () => answerInstead({ path: '/publicApi/toolboxApp/getToolbox', body: envelope(categories) }) })
  const category = (name: string) => page.getByRole('navigation').getByRole('button', { name })
  await expect.element(category('计算')).toHaveAttribute('aria-current')
  await category('查询').click()
  await expect.element(category('查询')).toHaveAttribute('aria-current')
  expect(document.querySelector('section')!.parentElement!.scrollTop).toBe(184)

  await button(/错误/).click()
  await expect.poll(shownToasts).toContain('跳转链接错误:(javascript:open("http://tools.test"))')
  await button(/文书/).click()
  const args = { url: 'https://tools.test/?a=1', title: 'Quillory', thirdLink: true }
  expect(navigator.routes.at(-1)).toMatchObject({ name: '/webView', args })
})
