import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { navigator } from '../../core/pages/navigator'
import { TabPages } from './TabPages'

const tabs = ['未跟进', '已跟进', '已成交']

test('mounts a page when its tab is tapped or swiped to, and keeps the page mounted', async () => {
  await openApp('/searchCustomers')
  const state = observable({ index: 0, suffix: '' })
  const draw = vi.fn((index: number) => <p>{`${tabs[index]}的客户${state.suffix}`}</p>)
  const Pages = observer(() => <TabPages tabs={tabs} index={state.index} onChange={(index) => (state.index = index)} page={draw} />)
  navigator.show(<Pages />)
  const pageOf = (index: number) => page.getByText(`${tabs[index]}的客户`)
  await expect.element(pageOf(0)).toBeInViewport()

  await page.getByRole('tab', { name: '已成交' }).click()
  await expect.element(pageOf(2)).toBeInViewport()
  await expect.element(pageOf(1)).not.toBeInTheDocument()

  const pages = page.getByRole('tabpanel').first().element().parentElement!
  pages.scrollTo({ left: 375 })
  await expect.element(page.getByRole('tab', { name: '已跟进' })).toHaveAttribute('aria-selected', 'true')
  await expect.element(pageOf(1)).toBeInViewport()
  await expect.element(pageOf(2)).toBeInTheDocument()
  const indicator = document.querySelector('[role=tablist] > span')!.getBoundingClientRect()
  const tab = page.getByRole('tab', { name: '已跟进' }).element().getBoundingClientRect()
  expect(indicator.x + indicator.width / 2).toBeCloseTo(tab.x + tab.width / 2, 0)

  state.suffix = '（新）'
  await expect.element(page.getByText('已跟进的客户（新）')).toBeVisible()
})

test('selects a tab that is tapped while the pages are sliding', async () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: false } as MediaQueryList) // allows animations, so that the pages slide
  await openApp('/searchCustomers')
  const state = observable({ index: 0 })
  const selectTab = vi.fn((index: number) => {
    state.index = index
  })
  const Pages = observer(() => <TabPages tabs={tabs} index={state.index} onChange={selectTab} page={(index) => <p>{index}</p>} />)
  navigator.show(<Pages />)
  const tab = (index: number) => page.getByRole('tab', { name: tabs[index] })
  await expect.element(tab(0)).toBeVisible()
  const pages = page.getByRole('tabpanel').first().element().parentElement!
  const position = () => pages.scrollLeft / pages.clientWidth
  const slideTo = async (index: number) => {
    const slideEnd = new Promise((resolve) => pages.addEventListener('scrollend', resolve, { once: true }))
    await tab(index).click()
    await slideEnd
  }
  await slideTo(2)
  expect(pages.children[1], 'a page that only passes by').toBeEmptyDOMElement()
  await slideTo(0)
  selectTab.mockClear()
  for (const { from, tappedAt } of [
    { from: 0, tappedAt: 0.5 }, // taps the middle tab before the pages reach it
    { from: 1, tappedAt: 2 }, // taps the middle tab when the pages have reached the last one
  ]) {
    await expect.poll(position).toBe(from)
    const tapInPassing = () => {
      if (position() < tappedAt) return
      pages.removeEventListener('scroll', tapInPassing)
      requestAnimationFrame(() => (tab(1).element() as HTMLElement).click()) // just before `scrollend` fires
    }
    pages.addEventListener('scroll', tapInPassing)
    await slideTo(2)
    await expect.poll(position).toBe(1)
    expect(selectTab.mock.calls).toEqual([[2], [1]])
    selectTab.mockClear()
  }
})
