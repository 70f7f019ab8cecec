import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import sound from '../../../../stand-in/studio/samples/man.m4a?url'
import {
  answerInstead,
  answerLater,
  envelope,
  openApp,
  openPage,
  queriesTo,
  refuseOnce,
  requests,
  sentTo,
  shownToasts,
} from '../../../../test/app'
import { button } from '../../../../test/button'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { files } from '../../../platform/files'
import { permissions } from '../../../platform/permissions'
import { recorder } from '../../../platform/recorder'

const path = '/appapi/video/add'
const isUpload = ({ method, path: uploadPath }: (typeof requests)[0]) =>
  method === 'PUT' && uploadPath.startsWith('/stand-in-files/human/121/')
const figuresDialog = page.getByRole('dialog', { name: '选择形象' })

async function openVideoForm(args?: unknown) {
  await openApp('/digitalHumanIndex')
  void pushNamed('/createDigitalHuman', { args })
  await expect.element(button('选择我的形象')).toBeVisible()
}

async function chooseFigure(name: string) {
  await button(/选择我的形象|重新选择/).click()
  await figuresDialog.getByRole('button', { name }).click()
}

/** Simulates the microphone: the recorder writes a sample sound. */
beforeEach(() => {
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(recorder, 'stopRecordVoice').mockResolvedValue(true)
  vi.spyOn(recorder, 'recordVoice').mockImplementation(async (recordingPath) => {
    await files.write(recordingPath, await (await fetch(sound)).blob())
    return true
  })
})

test('orders a video only once, even after a double tap and a lost response, and shows the price for the selected digital human', async () => {
  await openVideoForm({ desc: '今天聊一聊合同。' })
  const orderButton = button('生成视频')
  const missingFieldToasts = ['请输入视频标题', '请选择形象', '请选择音色']
  await orderButton.click()
  await page.getByLabelText('视频标题').fill('合同')
  await orderButton.click()
  await chooseFigure('书房·男律师')
  await expect.element(button('每次40点生成视频')).toBeVisible()
  await button(/生成视频$/).click()
  expect(shownToasts()).toEqual(missingFieldToasts)

  await chooseFigure('办公室·正装')
  const respond = answerLater({ path: '/appapi/video/getPriceInfo/12', times: 1 })
  await chooseFigure('书房·男律师')
  await chooseFigure('办公室·正装')
  await expect.element(button('每次20点生成视频')).toBeVisible()
  await respond()
  await page.getByRole('radio', { name: '我的声音' }).click()
  answerInstead({ path, isLost: true, times: 1 })
  answerInstead({ path: '/appapi/video/list', status: 500, times: 2 })
  await button('每次20点生成视频').dblClick()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await expect.poll(() => shownToasts().length).toBe(4)
  await expect.element(page.getByLabelText('文案')).toHaveValue('今天聊一聊合同。')
  await button('每次20点生成视频').click()

  const video = page.getByRole('article', { name: '合同', exact: true })
  await expect.element(video.getByText('等待合成中')).toBeVisible()
  expect(navigator.openRouteNames).toEqual(['/digitalHumanIndex'])
  expect(sentTo(path)[1]).toMatchObject({ voiceType: 1, name: '合同', audioUrl: null, text: '今天聊一聊合同。' })
  expect(new Set(queriesTo(path).map(({ requestId }) => requestId)).size).toBe(1)
  expect(page.getByRole('article', { name: '合同', exact: true }).elements()).toHaveLength(1)
})

test('a page that was opened while ordering a video stays open', async () => {
  await openVideoForm({ desc: '今天聊一聊合同。' })
  await page.getByLabelText('视频标题').fill('合同')
  await page.getByRole('radio', { name: '我的声音' }).click()
  await chooseFigure('办公室·正装')
  const respond = answerLater({ path, times: 1 })
  await button('每次20点生成视频').click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  await openPage('/notepad', 'g2001')
  await respond()
  await expect.poll(() => navigator.openRouteNames).toEqual(['/digitalHumanIndex', '/notepad'])
})

test('voices that fail to load show why, and load once the phone is back online', async () => {
  await openApp('/createDigitalHuman', { before: () => refuseOnce('/appapi/voice/list', '服务繁忙') })
  await expect.element(page.getByText('服务繁忙')).toBeVisible()
  window.dispatchEvent(new Event('online'))
  await expect.element(page.getByRole('radio', { name: '我的声音' })).toBeVisible()
})

test('a video can’t be ordered before its price was shown', async () => {
  await openVideoForm({ desc: '今天聊一聊合同。' })
  await page.getByLabelText('视频标题').fill('合同')
  await page.getByRole('radio', { name: '我的声音' }).click()
  refuseOnce('/appapi/video/getPriceInfo/12', '服务繁忙')
  await chooseFigure('书房·男律师')
  await expect.poll(shownToasts).toEqual(['服务繁忙'])
  await button('生成视频').click()
  await expect.element(button('每次40点生成视频')).toBeVisible()
  await expect.poll(shownToasts).toContain('价格已更新，请确认后提交')
  expect(sentTo(path)).toEqual([])
})

test('orders a video only after its sound was uploaded, and a new sound replaces the old one', async () => {
  await openVideoForm()
  await page.getByLabelText('视频标题').fill('我的声音')
  await chooseFigure('办公室·正装')
  await page.getByRole('tab', { name: '音频驱动' }).click()
  const orderButton = button('每次20点生成视频')
  await orderButton.click()
  expect(shownToasts()).toEqual(['请先录音或选择音频'])

  const recordSound = async () => {
    await button('开始录音').click()
    await button('结束录音').click()
  }
  vi.mocked(recorder.stopRecordVoice).mockResolvedValueOnce(false) // the phone has no space for the recording
  await recordSound()
  await recordSound()
  await expect.poll(() => requests.filter(isUpload)).toHaveLength(1)
  await expect.element(page.getByText('当前选择: 录音', { exact: true })).toBeVisible()
  const grantPath = '/appapi/humanCommon/ossAuthorization'
  refuseOnce(grantPath, '服务繁忙')
  await recordSound()
  await expect.element(button('上传失败')).toBeVisible()
  refuseOnce(grantPath, '服务繁忙')
  await orderButton.click()
  await expect.poll(() => sentTo(grantPath)).toHaveLength(3)
  await expect.element(orderButton).not.toHaveAttribute('aria-busy')
  expect(sentTo(path)).toEqual([])

  await orderButton.click()
  await expect.poll(() => sentTo(path)).toHaveLength(1)
  const uploads = requests.filter(isUpload)
  expect(uploads).toHaveLength(2)
  expect(sentTo(path)[0]).toMatchObject({ voiceType: 2, audioUrl: uploads[1]!.path, voiceModelId: null, text: null })
})

test('closing the form stops the recording and keeps the text', async () => {
  await openVideoForm()
  await page.getByLabelText('文案').fill('写到一半')
  await page.getByRole('tab', { name: '音频驱动' }).click()
  await button('开始录音').click()
  await expect.element(button('结束录音')).toBeVisible()
  pop()
  expect(recorder.stopRecordVoice).toHaveBeenCalledOnce()

  void pushNamed('/createDigitalHuman')
  await expect.element(page.getByLabelText('文案')).toHaveValue('写到一半')
  pop()
  void pushNamed('/createDigitalHuman', { args: { desc: '别处写的' } })
  await page.getByLabelText('文案').fill('别处写的，改过')
  pop()
  void pushNamed('/createDigitalHuman', { args: { desc: '别处写的' } })
  await expect.element(page.getByLabelText('文案')).toHaveValue('别处写的，改过')
  expect(requests.some(isUpload)).toBe(false)
})

test('switching to text ends a recording, and closing the form during the upload shows that nothing was sent', async () => {
  await openVideoForm()
  await page.getByLabelText('视频标题').fill('我的声音')
  await chooseFigure('办公室·正装')
  await page.getByRole('tab', { name: '音频驱动' }).click()
  await button('开始录音').click()
  await expect.element(button('结束录音')).toBeVisible()
  const respond = answerLater({ path: '/appapi/humanCommon/ossAuthorization', times: 1 })
  await page.getByRole('tab', { name: '文本驱动' }).click()
  await expect.poll(() => vi.mocked(recorder.stopRecordVoice).mock.calls).toHaveLength(1)
  await page.getByRole('tab', { name: '音频驱动' }).click()
  await expect.element(page.getByText('等待上传')).toBeVisible()
  await button('每次20点生成视频').click()
  pop()
  await expect.poll(shownToasts).toEqual(['附件未上传完，尚未提交'])
  await respond()
  expect(sentTo(path)).toEqual([])
})

test('a suggested digital human does not replace a selected one, unless that was deleted', async () => {
  const allFigures = ['第一个', '新的一个', '办公室·正装'].map((name, id) => ({
    id,
    name,
    videoSourceUrl: 'https://films.test/1.mp4',
    platformServiceId: 11,
  }))
  const openWithSuggestion = (name: string) => {
    const figure = allFigures.find((candidate) => candidate.name === name)
    void pushNamed('/createDigitalHuman', { args: { figure, isSuggestion: true } })
  }
  const selectedFigure = (name: string) => page.getByRole('region', { name })
  await openVideoForm()
  pop()
  answerInstead({ path: '/appapi/figure/list', body: envelope({ hasNext: false, records: allFigures }) })
  for (const name of ['第一个', '新的一个']) {
    openWithSuggestion(name)
    await expect.element(selectedFigure(name)).toBeVisible()
    await page.getByLabelText('视频标题').fill(name)
    pop()
  }
  openWithSuggestion('第一个')
  await chooseFigure('办公室·正装')
  pop()
  openWithSuggestion('新的一个')
  await expect.element(selectedFigure('办公室·正装')).toBeVisible()
  pop()
  answerInstead({ path: '/appapi/figure/list', body: envelope({ hasNext: false, records: [] }) })
  void pushNamed('/createDigitalHuman')
  await expect.element(button('选择我的形象')).toBeVisible()
})
