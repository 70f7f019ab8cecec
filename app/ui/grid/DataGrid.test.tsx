import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { button } from '../../../test/button'
import { render } from '../../../test/render'
import { swipe } from '../../../test/touch'
import { DataGrid } from './DataGrid'
import type { GridColumn, GridHeading } from './GridColumn'

const createColumn = (column: number): GridColumn<number> => ({
  name: `c${column}`,
  title: `列${column}`,
  sorts: column > 0,
  text: (row) => `${row}-${column}`,
})

/** A single column, followed by groups of three columns. */
const columns: GridHeading<number>[] = [
  createColumn(0),
  ...Array.from({ length: 30 }, (_, day) => ({
    title: `${day + 1}号`,
    columns: [1, 2, 3].map((number) => createColumn(day * 3 + number)),
  })),
]
const rows = Array.from({ length: 200 }, (_, row) => row)
const refresh = async () => {}

const cell = (name: string) => page.getByText(name, { exact: true })
const scroller = () => page.getByRole('table').element().parentElement!
const isVisible = (name: string) => {
  const { left, top } = cell(name).element().getBoundingClientRect()
  const topElement = document.elementFromPoint(left + 1, top + 1)
  return topElement !== null && (cell(name).element().contains(topElement) || topElement.contains(cell(name).element()))
}

test.each([1, 2.4])('shows every cell of a large table with its row and column titles, at scale %s', async (scale) => {
  render(<DataGrid columns={columns} rows={rows} scale={scale} onRefresh={refresh} />)
  await expect.element(cell('0-1')).toBeVisible()
  expect(document.querySelectorAll('td').length).toBeLessThan(1000)
  expect(scroller().getBoundingClientRect()).toMatchObject({ width: 375, height: 600 })

  scroller().scrollTo(1e6, 1e6)
  await expect.element(cell('199-90')).toBeVisible()
  await expect.poll(() => ['199-90', '199-0', '30号', '列90'].filter(isVisible)).toHaveLength(4)
  expect(cell('0-1').query()).toBeNull()

  scroller().scrollTo(1e6 / 2, 0)
  scroller().scrollTo(0, 0)
  await expect.element(cell('0-1')).toBeVisible()
  await expect.poll(() => isVisible('0-0')).toBe(true)
})

test('keeps its scroll position when zoomed in and out again', async () => {
  const drawGrid = (zoom: number) => <DataGrid columns={columns} rows={rows} scale={zoom} onRefresh={refresh} />
  const root = render(drawGrid(1))
  await expect.element(cell('0-0')).toBeVisible()
  scroller().scrollTo(1e6, 1e6)
  const { scrollLeft, scrollTop } = scroller()
  for (const scale of [1.5, 1]) {
    root.render(drawGrid(scale))
    await expect.poll(() => getComputedStyle(page.getByRole('table').element()).zoom).toBe(String(scale))
  }
  expect(scroller().scrollLeft).toBeCloseTo(scrollLeft, 0)
  expect(scroller().scrollTop).toBeCloseTo(scrollTop, 0)
})

test('the first column scrolls with the others if it would cover them', async () => {
  render(<DataGrid columns={columns} rows={rows} scale={6} onRefresh={refresh} />)
  await expect.element(cell('0-0')).toBeVisible()
  scroller().scrollTo(1e6, 0)
  await expect.element(cell('0-90')).toBeVisible()
  await expect.poll(() => isVisible('0-90')).toBe(true)
})

test('a tap or a drag does only one thing: sort, follow a link, resize a column or call `onTap`', async () => {
  const [sort, followLink, tap] = [vi.fn(), vi.fn(), vi.fn()]
  const link: GridColumn<number> = {
    name: 'link',
    title: '操作',
    text: () => '配置',
    cell: (row) => (
      <button type="button" onClick={() => followLink(row)}>
        配置
      </button>
    ),
  }
  render(
    <DataGrid
      columns={[createColumn(0), link, createColumn(1)]}
      rows={[7]}
      sorting={{ by: 'c1', isDescending: true }}
      onSort={sort}
      onTap={tap}
    />,
  )
  const title = page.getByRole('columnheader', { name: '列1' })
  await expect.element(title).toHaveAttribute('aria-sort', 'descending')

  await button('列1').click()
  expect(sort).toHaveBeenCalledExactlyOnceWith('c1')
  await button('配置').click()
  expect(followLink).toHaveBeenCalledExactlyOnceWith(7)
  await page.getByRole('columnheader', { name: '列0' }).click()
  expect(tap).not.toHaveBeenCalled()
  await cell('7-1').click()
  expect(tap).toHaveBeenCalledOnce()

  const firstTitle = page.getByRole('columnheader', { name: '列0' })
  const width = firstTitle.element().getBoundingClientRect().width
  await userEvent.dragAndDrop(firstTitle.element().lastElementChild!, title)
  await expect.poll(() => firstTitle.element().getBoundingClientRect().width).toBeGreaterThan(width + 60)
  expect(sort).toHaveBeenCalledOnce()
  await userEvent.click(title.element().lastElementChild!) // the resize handle, beside the sort icon
  expect(sort).toHaveBeenCalledTimes(2)
})

test('a swipe over the titles scrolls, but a finger that first rests on an edge resizes the column', async () => {
  render(<DataGrid columns={columns} rows={[1]} onRefresh={refresh} />)
  const title = page.getByRole('columnheader', { name: '列5', exact: true })
  const edgePosition = () => {
    const { right, top } = title.element().getBoundingClientRect()
    return { x: right - 5, y: top + 10 }
  }
  const width = () => title.element().getBoundingClientRect().width
  await expect.element(title).toBeVisible()
  const oldWidth = width()
  let hasScrollEnded = false
  scroller().addEventListener('scrollend', () => (hasScrollEnded = true))
  await swipe(edgePosition(), { ...edgePosition(), x: edgePosition().x - 200 })
  await expect.poll(() => (hasScrollEnded ? scroller().scrollLeft : 0)).toBeGreaterThan(40)
  expect(width()).toBe(oldWidth)
  /** On a busy machine, the browser may scroll instead of resizing, so `poll` drags again. */
  const dragEdge = async () => {
    await swipe(edgePosition(), { ...edgePosition(), x: edgePosition().x + 60 }, { restsMs: 400 })
    return width()
  }
  await expect.poll(dragEdge).toBeGreaterThan(oldWidth + 40)
})

test('widens a column whose numbers would be cut off', async () => {
  const amount: GridColumn<number> = { name: 'amount', title: '金额', width: 40, text: () => '-1234567890.25' }
  render(<DataGrid columns={[createColumn(0), amount, ...columns.slice(1)]} rows={[1]} />)
  await expect.element(cell('-1234567890.25')).toBeVisible()
  const { scrollWidth, clientWidth, clientHeight } = cell('-1234567890.25').element()
  expect(scrollWidth).toBeLessThanOrEqual(clientWidth)
  expect(clientHeight).toBeLessThan(20)
})
