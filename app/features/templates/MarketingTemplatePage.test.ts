import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerLater, openApp, queriesTo, refuseOnce, sentTo, setPermissions, shownToasts, stubPages } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { gallery } from '../../platform/gallery'
import { wechat } from '../../platform/wechat'

const listPath = '/appapi/resourceLibrary/getMarketingTemplate'
const posterPath = '/appapi/resourceLibrary/genPoster'
const folder = '/sdcard/download/QuilloryXiaoShou'
const templates = (catalog: string) => page.getByRole('tabpanel', { name: catalog }).getByRole('button')

test('each catalog shows its own templates, even if responses arrive out of order', async () => {
  await openApp('/marketingTemplate')
  await expect.poll(() => templates('热门推荐').elements().length).toBeGreaterThan(9)
  await page.getByRole('tab', { name: '热门推荐' }).click()
  expect(queriesTo(listPath)[0]).toEqual({ id: '6001', pageSize: '10', pageNum: '1' })

  const respond = answerLater({ path: listPath, times: 1 })
  await page.getByRole('tab', { name: '合同审核' }).click()
  await button('选择模版分类').click()
  await page.getByRole('dialog').getByRole('button', { name: '婚姻家事' }).click()
  await expect.poll(() => templates('婚姻家事').elements()).toHaveLength(5)
  expect(queriesTo(listPath).filter(({ id, pageNum }) => id === '6001' && pageNum === '1')).toHaveLength(1)
  await respond()
  await expect.poll(() => templates('合同审核').elements().length).toBe(5)
  await expect.element(templates('婚姻家事').first()).toHaveAccessibleName('婚姻家事')
})

test('the button for leads returns to the page of leads if it is open, and is hidden without permission', async () => {
  await openApp(null)
  stubPages('/promotionLeads')
  void pushNamed('/promotionLeads')
  void pushNamed('/marketingTemplate')
  await button('客户线索').click()
  expect(navigator.openRouteNames).toEqual(['/promotionLeads'])

  setPermissions(['marketing_template'])
  void pushNamed('/marketingTemplate')
  await expect.element(button('选择模版分类')).toBeVisible()
  expect(button('客户线索').query()).toBeNull()
})

test('a template becomes a poster with the chosen kind of QR code, which can be saved and shared', async () => {
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  const save = vi.spyOn(gallery, 'saveFile').mockResolvedValue({ isSuccess: true })
  await openApp('/marketingTemplate')
  const respond = answerLater({ path: posterPath, times: 1 })
  await templates('热门推荐').first().click()
  await button('立即分享').click()
  await expect.poll(shownToasts).toContain('未知错误，请重试')
  await respond()
  const poster = page.getByAltText('推广海报')
  await expect.element(poster).toBeVisible()
  const firstUrl = poster.element().getAttribute('src')

  refuseOnce(posterPath, '服务繁忙')
  await button('小程序码').click()
  await button('网页推广码').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  await expect.element(button('小程序码')).toBeVisible()
  await button('小程序码').click()
  await button('小程序推广码').click()
  await button('小程序码').click()
  await button('网页推广码').click()
  await expect.element(button('网页码')).toBeVisible()
  expect(poster.element().getAttribute('src')).not.toBe(firstUrl)
  expect(sentTo(posterPath).map(({ type }) => type)).toEqual([2, 1, 1])

  await button('下载').click()
  await expect.element(page.getByText('下载成功')).toBeVisible()
  await button('下载').click()
  await expect.poll(() => save).toHaveBeenCalledTimes(2)
  const paths = save.mock.calls.map(([path]) => path)
  expect(new Set(paths).size).toBe(2)
  const image = await createImageBitmap(await files.read(paths[0]!))
  expect([paths[0]!.startsWith(`${folder}/模版_`), image.width]).toEqual([true, 600])
  await button('立即分享').click()
  await expect
    .poll(() => share)
    .toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ kind: 'image', source: expect.stringMatching(/^\/temp\/模版_/) }))
})
