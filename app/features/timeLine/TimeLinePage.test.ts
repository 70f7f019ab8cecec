import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import {
  answerInstead,
  answerLater,
  envelope,
  exampleFile,
  openApp,
  openPage,
  queriesTo,
  refuseOnce,
  requests,
  shownToasts,
  waitUntilLoaded,
} from '../../../test/app'
import { button } from '../../../test/button'
import { navigator } from '../../core/pages/navigator'
import { clipboard } from '../../platform/clipboard'
import { downloads } from '../../platform/downloads'
import { fileExport } from '../../platform/files/fileExport'
import { wechat } from '../../platform/wechat'

const listPath = '/appapi/crm/moments/list'
const pictureUrl = exampleFile('宣传海报.svg')
const videoUrl = exampleFile('平台介绍.mp4')
const missingPictureUrl = exampleFile('没有.png')

let copy: ReturnType<typeof vi.spyOn>
let save: ReturnType<typeof vi.spyOn>
let share: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  copy = vi.spyOn(clipboard, 'writeText').mockResolvedValue()
  save = vi.spyOn(fileExport, 'save').mockReturnValue()
  share = vi.spyOn(wechat, 'share').mockResolvedValue()
  vi.spyOn(wechat, 'open').mockResolvedValue()
})

async function openPost(momentsType: number, attachments: object[] | null, content = '文案') {
  const records = [{ id: 1, name: '标题', content, momentsType, momentsTime: '2026-01-02 08:00:00', attachmentList: attachments }]
  await openApp('/timeLine', { before: () => answerInstead({ path: listPath, body: envelope({ records, hasNext: false }) }) })
}
const attachmentsAt = (...addresses: string[]) => addresses.map((attachmentUrl, id) => ({ id, attachmentUrl }))

test('images are saved and the text is copied before the dialog says so, even offline', async () => {
  await openPost(1, attachmentsAt(pictureUrl, pictureUrl))
  const { fetch: originalFetch } = window
  // While offline, only requests that bypass the cache fail, because the shown images are in the cache.
  const bypassesCache = (init?: RequestInit) => init?.cache === 'no-store'
  vi.spyOn(window, 'fetch').mockImplementation(async (url, init) =>
    bypassesCache(init) ? Promise.reject(new TypeError('offline')) : originalFetch(url, init),
  )
  await button('分享朋友圈').click()
  await expect.element(page.getByText('图片已下载至手机')).toBeVisible()
  await expect.element(page.getByText('文案已复制成功')).toBeVisible()
  expect([copy.mock.calls, save.mock.calls.length]).toEqual([[['文案']], 2])
  await button('清理已下载图片').click()
  await expect.poll(shownToasts).toEqual(['清除成功'])
  await button('去发朋友圈').click()
  await expect.poll(() => wechat.open).toHaveBeenCalledOnce()
})

test('a single image is saved only to the album, and one message reports both the image and the copied text', async () => {
  const download = vi.spyOn(downloads, 'add')
  await openPost(1, attachmentsAt(pictureUrl))
  await button('分享朋友圈').click()
  await expect.poll(shownToasts).toEqual(['文案复制成功,图片已保存到相册'])
  expect(download).not.toHaveBeenCalled()
})

test('a failed download is not reported as done', async () => {
  await openPost(1, attachmentsAt(pictureUrl, missingPictureUrl), '')
  await button('分享朋友圈').click()
  await expect.element(page.getByRole('dialog', { name: '分享至朋友圈' })).toBeVisible()
  await expect.poll(shownToasts).toContain('保存失败')
  expect(page.getByText(/图片已下载|文案已复制/).elements()).toEqual([])
})

test.each([
  [
    'several images are shared together',
    1,
    attachmentsAt(pictureUrl, missingPictureUrl, pictureUrl),
    { kind: 'image', more: [expect.any(String)] },
  ],
  ['a video is shared with a friend as a file', 2, attachmentsAt(videoUrl), { kind: 'file', title: '标题.mp4' }],
  ['a post without attachments is shared as text', 1, [], { kind: 'text', source: '文案' }],
  [
    'a link is shared with its title and cover',
    3,
    [{ attachmentUrl: 'https://a.cn/1', linkTitle: '标题', linkExcerpt: '摘要', linkCover: pictureUrl }],
    { kind: 'page', source: 'https://a.cn/1', title: '标题', description: '摘要', thumbnail: pictureUrl },
  ],
])('in a chat, %s', async (_, kind, attachments, expectedShare) => {
  await openPost(kind, attachments)
  await button('分享好友').click()
  await expect.poll(() => share).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ scene: 'chat', ...expectedShare }))
})

test('a video is not shared if the user opens another page during the download', async () => {
  await openPost(2, attachmentsAt(videoUrl))
  const respond = answerLater({ path: decodeURI(new URL(videoUrl).pathname) })
  await button('分享好友').click()
  await expect.poll(() => requests.at(-1)!.path).toContain('/examples/')
  await openPage('/notepad', 'g2001')
  await respond()
  await waitUntilLoaded()
  expect(share).not.toHaveBeenCalled()
})

test('posting a video saves it to the album and copies the text', async () => {
  await openPost(2, attachmentsAt(videoUrl))
  await button('分享朋友圈').click()
  await expect.poll(shownToasts).toEqual(['文案复制成功,视频已保存到相册'])
  expect(save).toHaveBeenCalledOnce()
  await expect.poll(() => wechat.open).toHaveBeenCalledOnce()
})

test('filters posts by group and type, and keeps the filter until it is reset', async () => {
  await openApp('/timeLine')
  await expect.element(page.getByText('合同审核上新').first()).toBeVisible()
  refuseOnce('/appapi/crm/group/tree', '服务繁忙')
  await button('筛选').click()
  await expect.poll(shownToasts).toContain('服务繁忙')
  await waitUntilLoaded()
  expect(navigator.routes.at(-1)!.name).toBe('/timeLine')

  await button('筛选').click()
  await page.getByRole('treeitem', { name: '产品推广' }).click()
  await page.getByRole('treeitem', { name: '法律顾问' }).click()
  await page.getByPlaceholder('请选择类型').click()
  await button('确认').click()
  await button('确定').click()
  await expect.element(page.getByText('合同审核上新')).not.toBeInTheDocument()
  await expect.element(page.getByText('一年省下的不止律师费').first()).toBeVisible()
  expect(queriesTo(listPath).at(-1)).toEqual({
    momentsGroupId: '8012',
    name: '',
    momentsType: '1',
    startTime: '',
    endTime: '',
    pageSize: '10',
    pageNum: '1',
  })

  await button('筛选').click()
  await expect.element(page.getByRole('treeitem', { name: '法律顾问' })).toHaveAttribute('aria-selected', 'true')
  const count = queriesTo(listPath).length
  await button('重置').click()
  await expect.element(page.getByPlaceholder('请选择类型')).toHaveValue('')
  await button('确定').click()
  await expect.element(page.getByText('合同审核上新').first()).toBeVisible()
  expect(queriesTo(listPath)).toHaveLength(count + 1)
})
