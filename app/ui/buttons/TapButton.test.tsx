import { expect, test, vi } from 'vitest'
import { button } from '../../../test/button'
import { render } from '../../../test/render'
import { TapButton } from './TapButton'

test.each(['mouse', 'touch'])('a double tap by %s calls an asynchronous `onTap` once, a synchronous one twice', async (pointerType) => {
  const [send, increase] = [vi.fn(async () => {}), vi.fn()]
  render(
    <>
      <TapButton onTap={send}>发送</TapButton>
      <TapButton onTap={increase}>增加</TapButton>
    </>,
  )
  await expect.element(button('发送')).toBeVisible()
  for (const name of ['发送', '增加']) {
    for (const detail of [1, pointerType === 'mouse' ? 2 : 1]) {
      button(name)
        .element()
        .dispatchEvent(new PointerEvent('click', { bubbles: true, pointerType, detail }))
      await expect.element(button(name)).not.toHaveAttribute('aria-busy')
    }
  }
  expect([send, increase].map(({ mock }) => mock.calls.length)).toEqual([1, 2])
})
