import type { BrowserContext, Page } from 'playwright'

export const phone = { viewport: { width: 375, height: 812 }, locale: 'zh-CN', isMobile: true, hasTouch: true }

export async function logInAt(address: string, context: BrowserContext, mobile: string) {
  const page = await context.newPage()
  await page.goto(address)
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await page.getByPlaceholder('请输入手机号').fill(mobile)
  await page.getByPlaceholder('请输入密码').fill('quillory123')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await page.getByRole('navigation').getByText('工作台').waitFor()
  return page
}

/** Creates a request that turns off the stand-in's notices, because a notice could cover any page. */
export const createNoticeOverride = (address: string) =>
  new Request(`${address}/publicApi/standIn/answerInstead`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ path: '/appapi/notice/getNewNotice', body: JSON.stringify({ code: 200 }) }),
  })

/** Controls the app through `window.app`, which exists only in development builds. */
export async function appIn(page: Page) {
  const app = await page.waitForFunction(() => (window as any).app)
  return {
    open: (name: string, args?: unknown) =>
      app.evaluate(({ pushNamed }, [route, routeArgs]) => void pushNamed(route, { args: routeArgs }), [name, args]),
    close: () => app.evaluate(({ pop }) => pop()),
    openRoutes: () => app.evaluate(({ navigator }) => navigator.openRouteNames),
  }
}
