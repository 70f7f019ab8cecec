import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, refuseOnce } from '../../../../test/app'
import { button } from '../../../../test/button'
import { pushNamed } from '../../../core/pages/navigator'

test('services that fail to load can be loaded again', async () => {
  await openApp(null)
  refuseOnce('/appapi/platformService/getList//3', '服务繁忙')
  void pushNamed('/selectService', { args: '3' })
  await button('获取失败，点击重试').click()
  await button('一键克隆').first().click()
  await expect.element(page.getByLabelText('音色名称')).toBeVisible()
})
