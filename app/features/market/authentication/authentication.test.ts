import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, openPage, refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator } from '../../../core/pages/navigator'
import { faceVerification } from '../../../platform/faceVerification'
import { files } from '../../../platform/files'
import { http } from '../../../platform/http'
import { permissions } from '../../../platform/permissions'
import { pickers } from '../../../platform/pickers'
import type { LawyerAuthController } from './LawyerAuthController'

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

async function photograph(name: string, hint: string) {
  const photo = { path: `/temp/${name}`, name, size: 1, mime: '', kind: 'image' as const }
  await files.write(photo.path, name)
  vi.spyOn(pickers, 'photo').mockResolvedValue(photo)
  await page.getByText(hint).click()
  await button('拍照').click()
}

test('a photo of the licence fills in the form, and an unreadable one removes only the values from the previous photo', async () => {
  const ocrPath = '/appapi/common/ocrLawlicense'
  const submitPath = '/appapi/user/submitAuditAttorney'
  const licenceHint = '点击上传律师执业证书照片'
  const [name, office] = [page.getByPlaceholder('请填写').nth(0), page.getByPlaceholder('请填写').nth(2)]
  await openApp('/lawyerAuth')
  await button('确认').click()
  await expect.poll(shownToasts).toEqual(['请输入名字'])

  answerInstead({ path: ocrPath, body: envelope({ nickname: '甲', lawOffice: '甲所', sex: '1', resource: 'first' }), times: 1 })
  await photograph('一.png', licenceHint)
  await expect.element(name).toHaveValue('甲')
  await name.fill('我自己')
  answerInstead({ path: ocrPath, body: envelope(null, 500, '识别失败'), times: 1 })
  await photograph('二.png', licenceHint)
  await expect.poll(shownToasts).toContain('识别失败')
  await expect.element(office).toHaveValue('')
  await expect.element(name).toHaveValue('我自己')

  answerInstead({
    path: ocrPath,
    body: envelope({ nickname: '乙', lawOffice: '乙所', certificateNumber: '7', sex: '0', resource: 'last' }),
    times: 1,
  })
  await photograph('三.png', licenceHint)
  await expect.element(name).toHaveValue('乙')

  await page.getByPlaceholder('请选择').first().click()
  await button('上海市').click()
  await button('上海市').click()
  refuseOnce(submitPath, '所选城市无效')
  await button('确认').click()
  await expect.poll(shownToasts).toContain('所选城市无效，请手动选择所在地')
  answerInstead({ path: submitPath, status: 504 })
  answerInstead({ path: '/appapi/appUser/details', body: envelope({ autherizedStatus: '1' }) })
  const send = vi.spyOn(http, 'send')
  await button('确认').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  const form = send.mock.calls.find(([{ url }]) => url.endsWith(submitPath))![0].body as FormData
  expect(Object.fromEntries(form)).toMatchObject({ nickname: '乙', lawOffice: '乙所', resource: 'last', sex: '0', cityCode: '9001' })
  expect(form.has('files')).toBe(false)
  expect(StorageManager.userLoginEntity?.autherizedStatus).toBe('1')
})

test('a restored form leaves out an image whose file was deleted', async () => {
  await openApp('/billSet')
  await openPage('/lawyerAuth')
  const getForm = () => ([...navigator.topPage!.controllers.values()][0] as LawyerAuthController).form
  await photograph('头像.png', '头像')
  await expect.poll(() => getForm().values.head?.name).toBe('头像.png')
  navigator.back()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/billSet'])
  await files.delete('/temp/头像.png')
  await openPage('/lawyerAuth')
  await expect.poll(() => getForm().values.head).toBeNull()
})

test('a face check counts only if the back end confirms it, and can be retried', async () => {
  await openApp('/realAuth', { user: '周志强' })
  await page.getByPlaceholder('请输入姓名').fill('周志强')
  await button('下一步').click()
  await expect.poll(shownToasts).toEqual(['信息填写有误'])
  const idCard = page.getByPlaceholder('请输入本人身份证号')
  await expect.element(idCard).toBeInvalid()
  await idCard.fill('110101199003071234')

  const faceCheck = vi.spyOn(faceVerification, 'start').mockResolvedValue({ success: '0' })
  await button('下一步').click()
  await expect.poll(shownToasts).toContain('认证失败')
  faceCheck.mockResolvedValue({ success: '1' })
  const getOrderNo = () => (faceCheck.mock.calls.at(-1) as any)[0].orderNo
  await button('下一步').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  expect(sentTo(`/appapi/realname/getFaceAuthRes/${getOrderNo()}`)).toHaveLength(1)
  expect(shownToasts()).toContain('认证成功')
})

test('the form for the user’s identity keeps no draft', async () => {
  await openApp('/billSet')
  const name = page.getByPlaceholder('请输入姓名')
  await openPage('/realAuth')
  await name.fill('周志强')
  navigator.back()
  await expect.element(name).not.toBeInTheDocument()
  await openPage('/realAuth')
  await expect.element(name).toHaveValue('')
})
