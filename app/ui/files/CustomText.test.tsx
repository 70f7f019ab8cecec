import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from '../../../test/render'
import { CustomText } from './CustomText'

test('keeps the extension of a long file name visible', async () => {
  render(
    <div style={{ width: 160 }}>
      <CustomText text="二〇二六年度法律服务合同补充协议version.pdf" />
    </div>,
  )
  await expect.element(page.getByText('ion.pdf', { exact: true })).toBeVisible()
  const ending = page.getByText('ion.pdf', { exact: true }).element()
  expect(ending.getBoundingClientRect().right).toBeLessThanOrEqual(160 + ending.parentElement!.getBoundingClientRect().left)
  expect(ending.scrollWidth).toBe(ending.clientWidth)
})

test('does not split an emoji', async () => {
  render(<CustomText text="合同😀ab.pdf" />)
  await expect.element(page.getByText('合同', { exact: true })).toBeInTheDocument()
})
