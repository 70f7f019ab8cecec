import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { button } from '../../../../test/button'
import { openChatPage } from '../../../../test/chat'
import { pop, pushNamed } from '../../../core/pages/navigator'
import { ElemType, newSingleConversation } from '../../../platform/chat'
import { files } from '../../../platform/files'
import { fileExport } from '../../../platform/files/fileExport'
import { showFileSize } from '../../../platform/files/showFileSize'
import { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { sendImageMessage } from '../sendingFiles/mediaMessages'
import { fitPictureSize } from './image/fitPictureSize'
import { soundWidth } from './sound/SoundElement'
import { formatVideoTime } from './video/formatVideoTime'

const customer = 'c5001'
const openChat = () => openChatPage('/plainChat', () => ({ userID: customer }), '陈雨晴')

test('formats file sizes and durations, and limits the size of voice messages and pictures', () => {
  expect([0, 1023, 1024, 1024 ** 2 - 1, 1024 ** 2, 1024 ** 3].map(showFileSize)).toEqual([
    '0B',
    '1023B',
    '1.00KB',
    '1024.00KB',
    '1.00MB',
    '1.00GB',
  ])
  expect([0, 59, 61, 3601, 86_399, 86_400].map(formatVideoTime)).toEqual(['0:01', '0:59', '1:01', '1:00:01', '23:59:59', '1d+'])
  expect([1, 3, 10, 11, 14, 60].map(soundWidth)).toEqual([32, 40, 96, 112, 160, 160])
  const sizes = [
    [4000, 3000],
    [30, 20],
    [1080, 8000],
    [0, 0],
  ].map(([width, height]) => fitPictureSize({ width: width!, height: height! }, { maxHeight: 256 }))
  expect(sizes.map(({ width, height }) => `${width}×${height}`)).toEqual(['150×113', '64×64', '64×256', '150×150'])
})

test('a downloaded file opens, and is downloaded again if it was deleted', async () => {
  const save = vi.spyOn(fileExport, 'save').mockImplementation(() => {})
  await openChat()
  const file = button(/\.txt/)
  const listCopies = async () => {
    const folders = (await files.list('/temp')).filter((path) => path.startsWith('/temp/chat-'))
    return (await Promise.all(folders.map((folder) => files.list(folder)))).flat().filter((path) => path.endsWith('.txt'))
  }
  const deleteCopies = async () => {
    for (const path of await listCopies()) await files.delete(path)
  }
  await deleteCopies() // other tests may have left copies
  for (const round of [1, 2]) {
    await file.click()
    await expect.poll(listCopies).toHaveLength(1)
    await expect.element(file).toHaveAttribute('data-here')
    await file.click()
    await expect.poll(() => save.mock.calls).toHaveLength(round)
    expect(save).toHaveBeenLastCalledWith(expect.any(File), '律师函（草稿）.txt')
    await deleteCopies()
  }
  vi.restoreAllMocks()
})

test('only one voice message plays at a time, and it stops when it is revoked or its page closes', async () => {
  const { world, self } = await openChat()
  void pushNamed('/plainChat', { args: { userID: customer }, preventDuplicates: false })
  const { messageList } = world.chat.as(self).getHistoryMessageList({ userID: customer, count: 20, direction: 'older', source: 'cloud' })
  const { elemType, soundElem } = messageList.find((message) => message.elemType === ElemType.sound)!
  const { msgID } = world.chat.post({ from: customer, userID: self }, { elemType, soundElem })
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play')
  const voices = button('语音6秒')
  await expect.element(voices.nth(1)).toBeVisible()
  const getPressedStates = () => voices.elements().map((voice) => voice.ariaPressed)

  await voices.nth(0).click()
  expect(getPressedStates()).toEqual(['true', 'false'])
  await voices.nth(1).click()
  expect(getPressedStates()).toEqual(['false', 'true'])
  await expect.poll(() => play).toHaveBeenCalled()
  const [player] = play.mock.contexts as HTMLMediaElement[]
  const isPlaying = () => player!.hasAttribute('src') && !player!.paused
  await expect.poll(isPlaying).toBe(true)
  world.chat.as(customer).revokeMessage(msgID)
  await expect.poll(isPlaying, { timeout: 2000 }).toBe(false) // well before the message would end by itself
  await voices.click()
  await expect.poll(isPlaying).toBe(true)
  pop()
  await expect.poll(isPlaying).toBe(false)
  vi.restoreAllMocks()
})

test("the user's own picture has its final size at once, and is sent even if the chat closes", async () => {
  const { world, self } = await openChat()
  await expect.element(button('图片')).toBeVisible()
  const canvas = new OffscreenCanvas(800, 400)
  canvas.getContext('2d')!.fillRect(0, 0, 300, 300)
  await files.write('/temp/照片.png', await canvas.convertToBlob())
  const model = new KitChatSeparateViewModel(newSingleConversation(customer))
  await sendImageMessage(model, '/temp/照片.png')
  const picture = button('图片').last()
  await expect.element(picture).toBeInViewport()
  expect(picture.element().getBoundingClientRect()).toMatchObject({ width: 150, height: 75 })
  await expect.poll(() => picture.element().querySelector('img')!.src).toMatch(/^blob:/)
  pop()
  const getReceivedMessage = () =>
    world.chat.as(customer).getHistoryMessageList({ userID: self, count: 1, direction: 'older', source: 'cloud' }).messageList[0]!
  await expect.poll(() => getReceivedMessage().imageElem?.imageList[0]).toMatchObject({ width: 800, height: 400 })
})

test('a quoted picture opens even if it is not in the loaded history', async () => {
  await openChatPage(
    '/plainChat',
    ({ chat }, self) => {
      const { messageList } = chat.as(self).getHistoryMessageList({ userID: customer, count: 20, direction: 'older', source: 'cloud' })
      const { msgID: messageID } = messageList.find(({ imageElem }) => imageElem)!
      chat.fill({ from: self, userID: customer }, 60)
      const cloudCustomData = JSON.stringify({ messageReply: { messageID, messageAbstract: '{}' } })
      chat.post({ from: customer, userID: self }, { elemType: ElemType.text, textElem: { text: '看清了吗？' } }, { cloudCustomData })
      return { userID: customer }
    },
    '陈雨晴',
  )
  await button('图片').click()
  await expect.element(page.getByRole('dialog', { name: '预览' })).toBeVisible()
})
