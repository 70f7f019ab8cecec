import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { draw } from '../../../test/draw'
import { swipe } from '../../../test/touch'
import { wait } from '../../platform/wait'
import { PullRefreshWidget } from './PullRefreshWidget'
import { SwipeRow } from './SwipeRow'

/** Rows 50 high, of which each can be deleted. */
async function open(count: number) {
  const remove = { label: '删除', onAction: async () => {} }
  const tapped: number[] = []
  draw(
    <PullRefreshWidget>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: none moves
        <SwipeRow key={index} actions={[remove]}>
          <button type="button" style={{ width: '100%', height: 50 }} onClick={() => tapped.push(index)}>
            客户{index}
          </button>
        </SwipeRow>
      ))}
    </PullRefreshWidget>,
  )
  await expect.poll(() => document.querySelectorAll('[class*=row]')).toHaveLength(count)
  const rows = [...document.querySelectorAll('[class*=row]')]
  return { rows, tapped, areOpen: () => rows.flatMap(({ scrollLeft }, index) => (scrollLeft > 1 ? index : [])) }
}

test('a row can be slid as soon as its list is stopped', async () => {
  const { rows, areOpen } = await open(60)
  const list = rows[0]!.parentElement!
  const gliding = setInterval(() => list.scrollBy(0, 1), 10)
  await expect.poll(() => list.scrollTop).toBeGreaterThan(20)
  list.addEventListener('pointerdown', () => {
    clearInterval(gliding)
    list.scrollBy(0, 40) // how far a quick one has gone is heard of after the finger
  })
  await swipe({ x: 300, y: 300 }, { x: 100, y: 300 }, { restsMs: 50 })
  await expect.poll(areOpen).toHaveLength(1)
})

test('the keyboard opens a row only for its actions, and is heard while that closes', async () => {
  const { areOpen, tapped } = await open(2)
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.poll(areOpen).toEqual([0])
  await userEvent.keyboard('{Enter}')
  await wait(300) // a row that closes has done so
  expect(areOpen()).toEqual([0])
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}')
  expect(tapped).toEqual([0])
  await expect.poll(areOpen).toEqual([])
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.poll(areOpen).toEqual([])
})
