import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp, shownToasts } from '../../../test/app'
import { button } from '../../../test/button'
import { clickAfter } from '../../../test/touch'
import { onlineChanged } from '../../platform/app'
import { showScreen } from '../../platform/screens/screen'
import { BaseController } from '../BaseController'
import { BasePage } from './BasePage'
import { navigator, type PageName, pop, pushNamed, pushOffAllNamed, pushOffNamed, removeRouteUntil } from './navigator'

beforeEach(() => {
  navigator.routes = []
  const loadPage = async () => () => null
  navigator.table = Object.fromEntries(['/', '/login', '/phoneLogin', '/chat', '/course'].map((name) => [name, loadPage]))
})

test('a page that is on top opens a second time only if duplicates are allowed', async () => {
  void pushNamed('/')
  void pushNamed('/chat')
  expect(await pushNamed('/chat')).toBeUndefined()
  void pushNamed('/chat', { preventDuplicates: false })
  expect(navigator.openRouteNames).toEqual(['/', '/chat', '/chat'])
})

test('pushNamed resolves however the page is closed', async () => {
  void pushNamed('/')
  const results = (['/chat', '/course', '/phoneLogin'] as const).map((name) => pushNamed(name))
  pop('saved')
  pushOffNamed('/login', { args: '138' })
  expect(navigator.openRouteNames).toEqual(['/', '/chat', '/login'])
  expect(navigator.routes.at(-1)!.args).toBe('138')
  removeRouteUntil('/')
  expect(await Promise.all(results)).toEqual([undefined, undefined, 'saved'])
  removeRouteUntil('/course')
  pop()
  expect(navigator.openRouteNames).toEqual(['/'])
})

test('pushOffAllNamed closes all controllers and leaves one page', () => {
  const onControllerClose = vi.fn()
  class Controller extends BaseController {
    override onClose = onControllerClose
  }
  void pushNamed('/')
  const [homeRoute] = navigator.routes
  homeRoute!.controllers.set(Controller, new Controller(homeRoute!))
  void pushNamed('/chat')
  navigator.show(null)
  pushOffAllNamed('/login')
  expect(navigator.openRouteNames).toEqual(['/login'])
  expect(onControllerClose).toHaveBeenCalledOnce()
})

test('a dialog closes only itself, and only once, even if a page is open above it', async () => {
  void pushNamed('/')
  const dialog = navigator.show<string>(null)
  void pushNamed('/chat')
  dialog.close('yes')
  dialog.close('no')
  expect(await dialog.closed).toBe('yes')
  expect(navigator.openRouteNames).toEqual(['/', '/chat'])
})

test('opening an unknown page changes nothing and shows a toast', () => {
  void pushNamed('/')
  const unknownName = '/nowhere' as PageName
  void pushNamed(unknownName)
  pushOffAllNamed(unknownName)
  expect(navigator.openRouteNames).toEqual(['/'])
  expect(shownToasts().at(-1)).toBe('暂未开放')
})

test('the second tap of a double tap does not hit what the first one has opened or uncovered', async () => {
  await openApp('/searchCustomers')
  const onTap = vi.fn()
  const fullScreenButton = (name: string, onClick: () => unknown) => (
    <button type="button" style={{ position: 'absolute', inset: 0 }} onClick={onClick}>
      {name}
    </button>
  )
  navigator.show(fullScreenButton('下面', () => navigator.show(fullScreenButton('上面', onTap))))
  await button('下面').dblClick()
  await expect.element(button('上面')).toBeVisible()
  expect(onTap).not.toHaveBeenCalled()
  await button('上面').click()
  expect(onTap).toHaveBeenCalledOnce()
  void showScreen('相机', null, (close) => fullScreenButton('确认', () => close(null)))
  await button('确认').dblClick()
  await expect.element(button('确认')).not.toBeInTheDocument()
  expect(onTap).toHaveBeenCalledOnce()
})

test('two quick taps on the back arrow close two pages', async () => {
  await openApp('/searchCustomers')
  for (const title of ['下面', '上面']) navigator.show(<BasePage title={title}>{null}</BasePage>, { name: title })
  await expect.element(page.getByRole('heading', { name: '上面' })).toBeVisible()
  await button('返回').last().dblClick()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/searchCustomers'])
})

test('a dangerous button ignores taps right after it appears, but other buttons react at once', async () => {
  await openApp('/searchCustomers')
  const onTap = vi.fn()
  navigator.show(
    <>
      <button type="button" onClick={() => onTap('继续')}>
        继续
      </button>
      <button type="button" data-dangerous onClick={() => onTap('替换')}>
        替换
      </button>
    </>,
  )
  await expect.element(button('替换')).toBeInTheDocument()
  clickAfter(50, button('继续').element())
  for (const ms of [250, 600, 1200]) clickAfter(ms, button('替换').element())
  expect(onTap.mock.calls).toEqual([['继续'], ['替换']])
})

test.each([
  ['the user pauses', [100, 620, 1100, 1650]],
  ['it has been visible for two seconds', [100, 580, 1060, 1540, 2020]],
])('a dangerous button ignores repeated taps in one place until %s', async (_when, taps) => {
  await openApp('/searchCustomers')
  const openConfirmation = () =>
    navigator.show(
      <button type="button" data-dangerous>
        替换
      </button>,
    )
  navigator.show(
    <button type="button" onClick={openConfirmation}>
      保存
    </button>,
  )
  await expect.element(button('保存')).toBeInTheDocument()
  ;(button('保存').element() as HTMLElement).click()
  await expect.element(button('替换')).toBeInTheDocument()
  const acceptedTaps = taps.filter((ms) => clickAfter(ms, button('替换').element()))
  expect(acceptedTaps).toEqual(taps.slice(-1))
})

test('a page that fails to load can be closed or retried, and has no back arrow if it is the only one', async () => {
  await openApp('/searchCustomers')
  const loadOnRetry = vi.fn(async () => () => <p>这里</p>).mockRejectedValueOnce(new Error('offline'))
  navigator.table = { '/chat': loadOnRetry, '/course': () => Promise.reject(new Error('offline')) }
  void pushNamed('/course')
  await button('返回').last().click()
  expect(navigator.openRouteNames).toEqual(['/searchCustomers'])

  pushOffAllNamed('/chat')
  await button('重试').click()
  await expect.element(page.getByText('这里')).toBeVisible()
  expect(navigator.openRouteNames).toEqual(['/chat'])

  loadOnRetry.mockRejectedValueOnce(new Error('offline'))
  navigator.table = { '/course': () => loadOnRetry() }
  void pushNamed('/course')
  await expect.element(button('重试')).toBeVisible()
  await expect.poll(() => onlineChanged.fire(true) ?? button('重试').query()).toBeNull()
})

function Content({ onDraw }: { onDraw: () => void }) {
  onDraw()
  return null
}

test('the title bar of a page is drawn before its content', async () => {
  await openApp('/searchCustomers')
  const titleChecks: boolean[] = []
  const checkTitle = () => void titleChecks.push(page.getByRole('heading', { name: '客户报表' }).query() !== null)
  navigator.show(
    <BasePage title="客户报表">
      <Content onDraw={checkTitle} />
    </BasePage>,
  )
  await expect.poll(() => titleChecks[0]).toBe(true)
})

test('the title of a page gets the focus when it opens, unless a text field has it', async () => {
  await openApp('/searchCustomers')
  await expect.element(page.getByPlaceholder('搜索客户名称')).toHaveFocus()
  navigator.show(
    <BasePage title="客户报表">
      <button type="button" onClick={() => navigator.show(<BasePage title="筛选">按日期</BasePage>)}>
        筛选
      </button>
    </BasePage>,
  )
  await expect.element(page.getByRole('heading', { name: '客户报表' })).toHaveFocus()
  await button('筛选').click()
  await expect.element(page.getByRole('heading', { name: '筛选' })).toHaveFocus()
  await userEvent.keyboard('5')
  navigator.back()
  await expect.element(button('筛选')).toHaveFocus()
  expect(button('筛选').element().matches(':focus-visible')).toBe(false)
  navigator.show(<BasePage label="经销商分布">地图</BasePage>)
  await expect.element(page.getByRole('main', { name: '经销商分布' })).toHaveFocus()
})

test('a long title ends before the edge of the screen if there is no button beside it', async () => {
  await openApp('/searchCustomers')
  navigator.show(<BasePage title={'合同'.repeat(30)}>正文</BasePage>)
  const title = page.getByRole('heading', { name: '合同合同' })
  await expect.element(title).toBeVisible()
  expect(title.element().getBoundingClientRect().right).toBeLessThan(innerWidth - 10)
})
