import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { navigator } from '../../core/pages/navigator'
import { Wheel } from './Wheel'

test('selects the option between the lines after scrolling, a tap, a key or a change of `index`', async () => {
  await openApp('/searchCustomers')
  const cities = Array.from({ length: 300 }, (_, index) => `城市${index}`)
  const state = observable({ index: 120, options: cities })
  const Form = observer(() => (
    <main style={{ height: 400, overflow: 'auto', background: 'white' }}>
      <div style={{ height: 300 }} />
      <Wheel label="城市" options={state.options} index={state.index} onChange={(index) => (state.index = index)} />
    </main>
  ))
  navigator.show(<Form />)
  const wheel = page.getByRole('spinbutton', { name: '城市' })
  const expectSelected = async (index: number) => {
    await expect.element(wheel).toHaveAttribute('aria-valuetext', `城市${index}`)
    await expect.poll(() => wheel.element().scrollTop).toBe(index * 50)
    expect(state.index).toBe(index)
  }
  await expectSelected(120)
  expect(wheel.element().parentElement!.scrollTop).toBe(0)

  wheel.element().scrollTop = 7015
  await expectSelected(140)
  await page.getByText('城市141').click()
  await expectSelected(141)
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{ArrowDown}{ArrowUp}')
  await expectSelected(143)
  state.index = 2
  await expectSelected(2)
  Object.assign(state, { options: cities.slice(0, 2), index: 1 })
  await expectSelected(1)
  await userEvent.keyboard('{ArrowDown}')
  await expectSelected(1)
})
