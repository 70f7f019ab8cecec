import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { answerInstead, envelope, openApp, queriesTo, refuseOnce, sentTo, shownToasts, waitUntilLoaded } from '../../../test/app'
import { button } from '../../../test/button'
import { navigator, pushNamed } from '../../core/pages/navigator'
import { files } from '../../platform/files'
import { http } from '../../platform/http'
import { permissions } from '../../platform/permissions'
import { type Picked, pickers } from '../../platform/pickers'

const grantPath = '/appapi/upload/ossSing'
const feedbackPath = '/appapi/staffFeedback/add'
const reportPath = '/appapi/common/submitAppComplain'

/** Makes the pickers return files with these names. Each file contains its own name. */
async function pick(...names: string[]) {
  const picked = names.map((name): Picked => ({ path: `/temp/${name}`, name, size: 1, mime: '', kind: 'file' }))
  for (const { path, name } of picked) await files.write(path, name)
  vi.spyOn(pickers, 'imageGrid').mockResolvedValue(picked)
  vi.spyOn(pickers, 'systemVideo').mockResolvedValue(picked[0]!)
}

beforeEach(() => void vi.spyOn(permissions, 'request').mockResolvedValue('granted'))

test('feedback is sent once all files are uploaded, and failed uploads can be retried or removed', async () => {
  await openApp('/complaints')
  await page.getByRole('radio', { name: '产品建议' }).click()
  await button('提交反馈').click()
  await expect.poll(shownToasts).toContain('请填写投诉内容')
  await page.getByPlaceholder('请输入内容').fill(' ')

  await pick('一.png', '二.png')
  answerInstead({ path: grantPath, body: envelope(null, 500, '今日上传已达上限'), times: 4 })
  await button('添加截图').click()
  await expect.poll(() => button('上传失败').elements()).toHaveLength(2)
  await button('提交反馈').click()
  await expect.poll(() => sentTo(grantPath)).toHaveLength(4)
  await expect.poll(() => button('上传失败').elements()).toHaveLength(2)
  expect(sentTo(feedbackPath)).toEqual([])

  await button('删除').first().click()
  await button('上传失败').click()
  await expect.element(button('上传失败')).not.toBeInTheDocument()
  await pick('拍摄.mp4')
  answerInstead({ path: grantPath, delayMs: 800, times: 1 })
  await button('添加视频').click()
  await expect.element(button('播放视频1.mp4')).toBeVisible()
  await button('提交反馈').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  expect(sentTo(grantPath).at(-1)).toEqual({ attachmentName: '视频1.mp4', attachmentType: '36' })
  expect(sentTo(feedbackPath)).toEqual([
    {
      imageList: [expect.stringMatching(/^attachments\/36\/.+二\.png$/)],
      videoList: [expect.stringMatching(/^attachments\/36\/.+视频1\.mp4$/)],
      appType: null,
      content: ' ',
      feedbackType: '2',
    },
  ])
})

test('a report takes at most eight screenshots, and sends them in order', async () => {
  await openApp('/report', { args: 'Quillory聊天' })
  await expect.element(page.getByRole('heading', { name: '举报名称：Quillory聊天' })).toBeVisible()
  await pick(...Array.from({ length: 6 }, (_, index) => `${index}.jpg`))
  await button('添加截图').click()
  await pick('6.jpg', '7.jpg', '8.jpg')
  await button('添加截图').click()
  await expect.poll(() => button('删除').elements()).toHaveLength(8)
  expect(pickers.imageGrid).toHaveBeenLastCalledWith({ max: 2 })
  await expect.element(button('添加截图')).not.toBeInTheDocument()
  for (let time = 0; time < 6; time++) await button('删除').first().click()
  await expect.element(button('添加截图')).toBeVisible()

  await button('提交').click()
  await expect.poll(shownToasts).toEqual(['请填写投诉内容'])
  await page.getByPlaceholder('请描述您的内容').fill('冒充客服')
  refuseOnce(reportPath, '系统繁忙')
  await button('提交').click()
  await expect.poll(shownToasts).toContain('系统繁忙')

  const send = vi.spyOn(http, 'send')
  await button('提交').click()
  await expect.poll(() => navigator.openRouteNames).toEqual([])
  const form = send.mock.calls.find(([{ url }]) => url.endsWith(reportPath))![0].body as FormData
  const pictures = form.getAll('file') as File[]
  expect(await Promise.all(pictures.map(async (picture) => [picture.name, await picture.text()]))).toEqual([
    ['complainImage_0.png', '6.jpg'],
    ['complainImage_1.png', '7.jpg'],
  ])
  expect([form.get('tagLabel'), form.get('content')]).toEqual(['1', '冒充客服'])
})

test('a report whose response is lost keeps its request id when it is sent again unchanged', async () => {
  await openApp('/report')
  const send = async (content: string, times: number) => {
    await page.getByPlaceholder('请描述您的内容').fill(content)
    answerInstead({ path: reportPath, isLost: true, times: 1 })
    await button('提交').click()
    await expect.poll(() => sentTo(reportPath)).toHaveLength(times)
    await waitUntilLoaded()
  }
  await send('冒充客服', 1)
  await send('冒充客服', 2)
  await send('辱骂他人', 3)
  const [firstId, repeatedId, otherId] = queriesTo(reportPath).map(({ requestId }) => requestId)
  expect(repeatedId).toBe(firstId)
  expect(otherId).not.toBe(firstId)
})

test.each([
  ['/complaints', '请输入内容', '提交反馈'],
  ['/report', '请描述您的内容', '提交'],
] as const)('%s keeps the text and the files until they are sent', async (route, hint, submit) => {
  await openApp('/')
  void pushNamed(route)
  await page.getByPlaceholder(hint).fill('列表打不开')
  await pick('一.png')
  await button('添加截图').click()
  await expect.element(button('删除')).toBeVisible()
  navigator.back()
  void pushNamed(route)
  await expect.element(page.getByPlaceholder(hint)).toHaveValue('列表打不开')
  await expect.element(button('删除')).toBeVisible()
  await button(submit).click()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/'])
  void pushNamed(route)
  await expect.element(page.getByPlaceholder(hint)).toHaveValue('')
  await expect.element(button('删除')).not.toBeInTheDocument()
})
