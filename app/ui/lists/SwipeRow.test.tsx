import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from '../../../test/render'
import { swipe } from '../../../test/touch'
import { wait } from '../../platform/wait'
import { PullRefreshWidget } from './PullRefreshWidget'
import { SwipeRow } from './SwipeRow'

/** Draws rows that are 50 pixels high and can be deleted. */
async function drawRows(count: number) {
  const deleteAction = { label: '删除', onAction: async () => {} }
  const tapped: number[] = []
  render(
    <PullRefreshWidget>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never move
        <SwipeRow key={index} actions={[deleteAction]}>
          <button type="button" style={{ width: '100%', height: 50 }} onClick={() => tapped.push(index)}>
            客户{index}
          </button>
        </SwipeRow>
      ))}
    </PullRefreshWidget>,
  )
  await expect.poll(() => document.querySelectorAll('[class*=row]')).toHaveLength(count)
  const rows = [...document.querySelectorAll('[class*=row]')]
  return { rows, tapped, openIndexes: () => rows.flatMap(({ scrollLeft }, index) => (scrollLeft > 1 ? index : [])) }
}

test('a row can be swiped as soon as a finger stops its scrolling list', async () => {
  const { rows, openIndexes } = await drawRows(60)
  const list = rows[0]!.parentElement!
  const scrollTimer = setInterval(() => list.scrollBy(0, 1), 10)
  await expect.poll(() => list.scrollTop).toBeGreaterThan(20)
  list.addEventListener('pointerdown', () => {
    clearInterval(scrollTimer)
    list.scrollBy(0, 40) // the last scroll events of a fast fling arrive after the touch
  })
  await swipe({ x: 300, y: 300 }, { x: 100, y: 300 }, { restsMs: 50 })
  await expect.poll(openIndexes).toHaveLength(1)
})

test('a row opens when the keyboard focuses one of its actions, and keys work while the row closes', async () => {
  const { openIndexes, tapped } = await drawRows(2)
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.poll(openIndexes).toEqual([0])
  await userEvent.keyboard('{Enter}')
  await wait(300) // long enough for a row to close
  expect(openIndexes()).toEqual([0])
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}')
  expect(tapped).toEqual([0])
  await expect.poll(openIndexes).toEqual([])
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.poll(openIndexes).toEqual([])
})
