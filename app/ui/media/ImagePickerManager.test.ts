import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { openApp } from '../../../test/app'
import { button } from '../../../test/button'
import { permissions } from '../../platform/permissions'
import { type Picked, pickers } from '../../platform/pickers'
import { ImagePickerManager } from './ImagePickerManager'

const picture: Picked = { path: '/temp/1/合同.png', name: '合同.png', size: 3, mime: 'image/png', kind: 'image' }
const video: Picked = { ...picture, path: '/temp/2/讲解.mp4', name: '讲解.mp4', mime: 'video/mp4', kind: 'video' }

beforeEach(async () => {
  await openApp('/searchCustomers')
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(pickers, 'imageGrid').mockResolvedValue([picture])
  vi.spyOn(pickers, 'photo').mockResolvedValue(picture)
  vi.spyOn(pickers, 'systemVideo').mockResolvedValue(video)
  vi.spyOn(pickers, 'documents').mockResolvedValue([picture])
})

interface PickCase {
  pick: () => Promise<unknown>
  choose?: string
  source: 'imageGrid' | 'photo' | 'systemVideo' | 'documents'
  asks: string
  options?: unknown
  gives: unknown
}

const { selectMultiImage, selectEvidenceMultiImage, selectSinglePhotoType, albumPhotographGetImages, selectFileOrImage, selectVideo } =
  ImagePickerManager

test.each<PickCase>([
  { pick: selectMultiImage, source: 'imageGrid', asks: 'storage', options: { max: 8 }, gives: [picture] },
  {
    pick: selectEvidenceMultiImage,
    source: 'imageGrid',
    asks: 'storage',
    options: { max: 16 },
    gives: [expect.objectContaining({ path: picture.path, name: '合同.png', type: 2 })],
  },
  { pick: selectSinglePhotoType, choose: '拍照', source: 'photo', asks: 'camera', gives: picture },
  { pick: selectSinglePhotoType, choose: '相册', source: 'imageGrid', asks: 'storage', options: { max: 1 }, gives: picture },
  {
    pick: () => albumPhotographGetImages({ isMul: true }),
    choose: '相册',
    source: 'imageGrid',
    asks: 'storage',
    options: { max: 99 },
    gives: [picture],
  },
  { pick: () => albumPhotographGetImages({ isMul: true }), choose: '拍照', source: 'photo', asks: 'camera', gives: [picture] },
  { pick: () => selectFileOrImage({ onlyImage: true }), source: 'imageGrid', asks: 'storage', options: { max: 1 }, gives: picture },
  {
    pick: selectFileOrImage,
    choose: '上传文件',
    source: 'documents',
    asks: 'storage',
    options: { extensions: ['pdf', 'doc', 'txt', 'docx', 'png', 'jpg', 'jpeg'] },
    gives: picture,
  },
  { pick: selectVideo, source: 'systemVideo', asks: 'camera', gives: video },
])('asks for the permission $asks, then picks from $source (case %$)', async ({ pick, choose, source, asks, options, gives }) => {
  const choosing = pick()
  if (choose) await page.getByRole('button', { name: choose }).click()
  expect(await choosing).toEqual(gives)
  expect(permissions.request).toHaveBeenCalledExactlyOnceWith(asks)
  if (options) expect(pickers[source]).toHaveBeenCalledExactlyOnceWith(options)
})

test('returns nothing if the user refuses the permission or cancels', async () => {
  const choosing = albumPhotographGetImages()
  await button('取消').click()
  expect(await choosing).toBeNull()

  vi.mocked(permissions.request).mockResolvedValue('permanentlyDenied')
  expect(await selectMultiImage()).toEqual([])
  expect(pickers.imageGrid).not.toHaveBeenCalled()
  await expect.element(page.getByText('还未开启存储权限，是否开启存储权限？')).toBeVisible()
})
