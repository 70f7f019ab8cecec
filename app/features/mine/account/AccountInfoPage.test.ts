import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, answerLater, envelope, openApp, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { UserLoginEntity } from '../../../records/user'
import { ImagePickerManager } from '../../../ui/media/ImagePickerManager'

const imageUrl = (colour: string, size = 9) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"><rect width="100%" height="100%" fill="${colour}"/></svg>`)}`
const previousAvatar = imageUrl('blue')
const uploadPath = '/appapi/common/upload'
const pictureRow = button('头像')
const getShownPicture = () => pictureRow.element().querySelector('img')?.src

async function openAccount({ size = 9 } = {}) {
  const userInfo = UserLoginEntity.create({ nickname: '林建国', avatar: previousAvatar, roleList: [{ roleName: '总监' }] })
  await openApp('/accountInfo', { args: userInfo })
  await expect.element(page.getByText('总监')).toBeVisible()

  const path = `${await files.tempDir()}/picked.svg`
  await files.write(path, await (await fetch(imageUrl('red', size))).blob())
  const picked = { path, name: 'picked.svg', size: 9, mime: 'image/svg+xml', kind: 'image' as const }
  vi.spyOn(ImagePickerManager, 'albumPhotographGetImages').mockResolvedValue(picked as never)
}

test('saving waits for the upload of the image and sends its URL', async () => {
  await openAccount()
  const respond = answerLater({ path: uploadPath, body: envelope({ fileUrl: imageUrl('red') }) })
  await pictureRow.click()
  await button('保存').click()
  await respond()
  await expect.poll(() => sentTo('/appapi/appUser/update')).toEqual([{ avatar: imageUrl('red'), nickName: '林建国' }])
})

test('a large photo is scaled down before the upload', async () => {
  await openAccount({ size: 3000 })
  await pictureRow.click()
  await button('保存').click()
  await expect.poll(() => sentTo('/appapi/appUser/update')).toHaveLength(1)
  const { avatar } = sentTo('/appapi/appUser/update')[0]
  const { width } = await createImageBitmap(await (await fetch(avatar)).blob())
  expect(width).toBe(400)
})

test('after a failed upload, the previous image is shown again, and saving keeps it', async () => {
  await openAccount()
  const respond = answerLater({ path: uploadPath, body: envelope(null, 500, '上传失败') })
  await pictureRow.click()
  await expect.poll(getShownPicture).toMatch(/^blob:/)
  await respond()
  await expect.poll(shownToasts).toContain('上传失败')
  await expect.poll(getShownPicture).toBe(previousAvatar)
  answerInstead({ path: '/appapi/appUser/update', isLost: true, times: 1 })
  await button('保存').click()
  await expect.poll(shownToasts).toContain('修改成功')
  expect(sentTo('/appapi/appUser/update')).toEqual([{ avatar: previousAvatar, nickName: '林建国' }])
})

test('an empty name is refused', async () => {
  await openAccount()
  await page.getByRole('textbox', { name: '名称' }).fill('')
  await button('保存').click()
  await expect.poll(shownToasts).toContain('请输入名称')
  expect(sentTo('/appapi/appUser/update')).toEqual([])
  expect(navigator.openRouteNames).toEqual(['/accountInfo'])
})
