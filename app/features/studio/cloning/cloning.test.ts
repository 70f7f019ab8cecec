import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import sound from '../../../../stand-in/studio/samples/man.m4a?url'
import film from '../../../../stand-in/studio/samples/woman.mp4?url'
import { answerInstead, answerLater, openApp, openPage, refuseOnce, requests, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { StorageManager } from '../../../core/account/StorageManager'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { permissions } from '../../../platform/permissions'
import { type Picked, pickers } from '../../../platform/pickers'

async function createPickedFile(name: string, url: string, kind: Picked['kind']): Promise<Picked> {
  const path = `/temp/${name}`
  const content = await (await fetch(url)).blob()
  await files.write(path, content)
  return { path, name, size: content.size, mime: content.type, kind }
}

/** Returns the path of the last uploaded file. */
const getLastUploadPath = () => requests.findLast(({ method }) => method === 'PUT')!.path

test('clones a digital human from an uploaded video, and then offers it in the form for a new video', async () => {
  const path = '/appapi/figure/add'
  await openApp('/digitalHumanIndex')
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  const [rejectedVideo, ownVideo] = [await createPickedFile('别人.mov', film, 'video'), await createPickedFile('我.mov', film, 'video')]
  vi.spyOn(pickers, 'systemVideo')
    .mockResolvedValueOnce({ ...rejectedVideo, size: 300 * 1024 ** 2 })
    .mockResolvedValueOnce(rejectedVideo)
    .mockResolvedValueOnce(ownVideo)
  void pushNamed('/createDigitalHuman')
  await button('选择我的形象').click()
  await button('形象克隆').click()
  await button('一键克隆').first().click()
  await button('我知道了').click()
  expect(StorageManager.figureDialog).toBe(true)

  await page.getByLabelText('数字人分身名称').fill('我')
  const submitButton = button('200点克隆形象')
  await submitButton.click()
  expect(shownToasts()).toEqual(['请上传视频'])
  await button(/^上传视频/).click()
  await page
    .getByRole('dialog', { name: /^文件须小于10MB/ })
    .getByRole('button', { name: '取消' })
    .click()
  refuseOnce('/appapi/humanCommon/ossAuthorization', '服务繁忙')
  await button(/^上传视频/).click()
  await expect.element(button('上传失败')).toBeVisible()
  refuseOnce('/appapi/humanCommon/ossAuthorization', '服务繁忙')
  await submitButton.click()
  await expect.element(submitButton).not.toHaveAttribute('aria-busy')
  expect(sentTo(path)).toEqual([])

  await button('上传失败').click()
  await expect.element(button('上传失败')).not.toBeInTheDocument()
  await button('重新选择').click()
  await submitButton.click()
  await page.getByRole('dialog', { name: '选择形象' }).getByRole('button', { name: /我$/ }).click()
  await expect.element(page.getByRole('region', { name: '我', exact: true })).toBeVisible()
  expect(sentTo(path)).toMatchObject([{ name: '我', sex: 1, platformServiceId: 11, videoSourceUrl: getLastUploadPath() }])
  expect(navigator.openRouteNames).toEqual(['/digitalHumanIndex', '/createDigitalHuman'])
})

test('the list of digital humans does not open after cloning if the user has opened another page', async () => {
  const path = '/appapi/figure/add'
  await openApp('/digitalHumanIndex')
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(pickers, 'systemVideo').mockResolvedValue(await createPickedFile('我.mov', film, 'video'))
  StorageManager.figureDialog = true
  void pushNamed('/createDigitalHuman')
  await button('选择我的形象').click()
  await button('形象克隆').click()
  await button('一键克隆').first().click()
  await page.getByLabelText('数字人分身名称').fill('我')
  await button(/^上传视频/).click()
  const respond = answerLater({ path, times: 1 })
  await button('200点克隆形象').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await openPage('/notepad', 'g2001')
  await respond()
  await expect.poll(() => navigator.routes.map(({ name }) => name)).toEqual(['/digitalHumanIndex', '/createDigitalHuman', '/notepad'])
})

test('clones a voice from an audio file, which is kept after a failure, and shows the voice in the studio', async () => {
  const path = '/appapi/voice/add'
  await openApp('/digitalHumanIndex')
  const [textFile, audioFile] = [await createPickedFile('说明.txt', sound, 'file'), await createPickedFile('录音.MP3', sound, 'file')]
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(pickers, 'documents').mockResolvedValueOnce([textFile]).mockResolvedValueOnce([audioFile])
  void pushNamed('/selectService', { args: '3' })
  await button('一键克隆').first().click()
  await page.getByLabelText('音色名称').fill('我的新声音')
  await button('从文件中选择 >').click()
  await button('每次50点克隆音色').click()
  await expect.poll(shownToasts).toEqual(['不是音频文件', '请先录音'])

  await button('从文件中选择 >').click()
  await expect.element(page.getByText('当前选择: 录音.MP3')).toBeVisible()
  await page.getByRole('radio', { name: '女' }).click()
  answerInstead({ path, status: 502, times: 1 })
  await button('每次50点克隆音色').click()
  await expect.poll(shownToasts).toContain('服务器异常，请稍后重试')
  pop()
  await button('一键克隆').first().click()
  await expect.element(page.getByText('当前选择: 录音.MP3')).toBeVisible()
  answerInstead({ path, isLost: true, times: 1 })
  await button('每次50点克隆音色').click()
  await expect.element(page.getByRole('article', { name: '我的新声音' })).toBeVisible()
  const expectedParams = { voiceName: '我的新声音', sex: 2, platformServiceId: 31, description: '', voiceSourceUrl: getLastUploadPath() }
  expect(sentTo(path)).toMatchObject([expectedParams, expectedParams])
  expect(navigator.openRouteNames).toEqual(['/digitalHumanIndex'])
})

test('the pages for cloning a voice close after the response, even if another page is on top', async () => {
  const path = '/appapi/voice/add'
  await openApp('/digitalHumanIndex')
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(pickers, 'documents').mockResolvedValue([await createPickedFile('录音.MP3', sound, 'file')])
  void pushNamed('/selectService', { args: '3' })
  await button('一键克隆').first().click()
  await page.getByLabelText('音色名称').fill('我的新声音')
  await button('从文件中选择 >').click()
  const respond = answerLater({ path, times: 1 })
  await button('每次50点克隆音色').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await openPage('/notepad', 'g2001')
  await respond()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/digitalHumanIndex', '/notepad'])
})
