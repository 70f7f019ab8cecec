import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../../test/app'
import { button } from '../../../../test/button'
import { wechat } from '../../../platform/wechat'

test.each([
  ['the staff', true, '分享协作端APP', 'static/sale_download.jpg'],
  ['customers', undefined, '分享用户端APP', 'static/user_download.jpg'],
])('the poster for %s can be shared more than once', async (_description, args, title, file) => {
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  await openApp('/appShare', { args })
  await expect.element(page.getByRole('heading', { name: title })).toBeVisible()
  await button('分享').click()
  await button('微信').click()
  await button('朋友圈').click()
  await expect
    .poll(() => share.mock.calls.map(([{ source, scene }]) => [source.endsWith(file), scene]))
    .toEqual([
      [true, 'chat'],
      [true, 'moments'],
    ])
})
