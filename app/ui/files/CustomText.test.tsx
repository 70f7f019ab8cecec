import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { draw } from '../../../test/draw'
import { CustomText } from './CustomText'

test('a long file name keeps its ending in sight', async () => {
  draw(
    <div style={{ width: 160 }}>
      <CustomText text="二〇二六年度法律服务合同补充协议version.pdf" />
    </div>,
  )
  await expect.element(page.getByText('ion.pdf', { exact: true })).toBeVisible()
  const ending = page.getByText('ion.pdf', { exact: true }).element()
  expect(ending.getBoundingClientRect().right).toBeLessThanOrEqual(160 + ending.parentElement!.getBoundingClientRect().left)
  expect(ending.scrollWidth).toBe(ending.clientWidth)
})

test('an emoji is not cut in two', async () => {
  draw(<CustomText text="合同😀ab.pdf" />)
  await expect.element(page.getByText('合同', { exact: true })).toBeInTheDocument()
})
