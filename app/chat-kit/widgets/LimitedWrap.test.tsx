import { observable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../test/render'
import { LimitedWrap } from './LimitedWrap'

test('names that do not fit on the line are replaced by the total number', async () => {
  const state = observable({ names: ['王小明', '李律师', '张三'], width: 170 })
  const Names = observer(() => (
    <div style={{ width: state.width }} data-testid="names">
      <LimitedWrap maxLines={1} spacing={8} overflowWidget={`...共${state.names.length}人`}>
        {state.names.map((name) => (
          <span key={name}>{name}</span>
        ))}
      </LimitedWrap>
    </div>
  ))
  render(<Names />)
  const names = page.getByTestId('names')
  const getVisibleNames = () =>
    [...names.element().firstElementChild!.children].filter((name) => name.clientWidth).map((name) => name.textContent)
  await expect.poll(getVisibleNames).toEqual(['王小明', '李律师', '张三'])
  const { height } = names.element().getBoundingClientRect()

  state.names.push('欧阳娜娜', '客服小美')
  await expect.poll(getVisibleNames).toEqual(['王小明', '李律师', '...共5人'])
  state.width = 240
  await expect.poll(getVisibleNames).toEqual(['王小明', '李律师', '张三', '...共5人'])
  expect(names.element().getBoundingClientRect().height).toBe(height)
})
