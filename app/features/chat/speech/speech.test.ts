import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { refuseOnce, sentTo, shownToasts } from '../../../../test/app'
import { button } from '../../../../test/button'
import { groupChat, openChatPage, singleChat } from '../../../../test/chat'
import { longPress } from '../../../../test/longPress'
import { readQuote } from '../../../chat-kit/models/customData'
import { navigator, pop, pushNamed } from '../../../core/pages/navigator'
import { type Conversation, chat, groupConversationID, singleConversationID } from '../../../platform/chat'
import { permissions } from '../../../platform/permissions'
import { wait } from '../../../platform/wait'
import { AsrSpeechRecognition } from '../../../services/AsrSpeechRecognition'

const textField = page.getByRole('textbox', { name: '语音文字' })
const openChat = (selectedConversation: Conversation) => openChatPage('/chat', () => ({ selectedConversation }))

let simulateSpeech = (_: string) => {}
let endRecognition = () => {}

beforeEach(() => {
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(AsrSpeechRecognition, 'startRecognize').mockImplementation((onText) => {
    simulateSpeech = onText
    return new Promise((resolve) => {
      endRecognition = resolve
    })
  })
  vi.spyOn(AsrSpeechRecognition, 'stopRecognize').mockResolvedValue()
})
afterEach(() => void vi.restoreAllMocks())

async function openVoiceInput() {
  if (!button('语音输入').query()) await button('更多').click()
  await button('语音输入').click()
  await expect.element(textField).toBeVisible()
}

function touch(type: string) {
  const microphone = button('按住说话').element()
  microphone.setPointerCapture = () => {}
  microphone.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true }))
}

async function dictate(text: string) {
  touch('pointerdown')
  await expect.element(page.getByRole('status', { name: '正在听' })).toBeVisible()
  simulateSpeech(text)
  touch('pointerup')
  await expect.element(page.getByRole('status', { name: '正在听' })).not.toBeInTheDocument()
}

test('dictated text is appended, sent once and then cleared, and unsent text moves to the chat’s input', async () => {
  const { world, self } = await openChat(groupChat('g3001'))
  await openVoiceInput()
  await dictate('合同看过了，')
  simulateSpeech('合同看过了。')
  await textField.fill('合同已经看过了。')
  simulateSpeech('合同看过了！')
  await dictate('明天签字')
  await expect.element(textField).toHaveValue('合同已经看过了。明天签字')
  const report = { duration: expect.any(Number), conversationId: 'group_g3001', conversationType: 2, appType: 'client.app' }
  await expect.poll(() => sentTo('/appapi/asrUseLog/add')).toEqual([report, report])

  await button('发送').last().click()
  const readLatestText = () => world.chat.as(self).getConversation(groupConversationID('g3001')).lastMessage?.textElem?.text
  await expect.poll(readLatestText).toBe('合同已经看过了。明天签字')
  await openVoiceInput()
  await dictate('发不出去的话')
  vi.spyOn(chat, 'createText').mockResolvedValueOnce({ code: -1, desc: '', data: null })
  await button('发送').last().click()
  const chatInput = page.getByRole('textbox', { name: '消息' })
  await expect.element(chatInput).toHaveTextContent('发不出去的话')

  await chatInput.fill('')
  await button('更多').click()
  await openVoiceInput()
  await expect.element(textField).toHaveValue('')
  await dictate('还有一件事')
  pop() // closes the sheet, like a tap beside it
  await expect.element(textField).not.toBeInTheDocument()
  simulateSpeech('还有一件事要谈')
  endRecognition()
  await expect.element(chatInput).toHaveTextContent('还有一件事要谈')

  await chatInput.fill('')
  await button('更多').click()
  await openVoiceInput()
  await dictate('晚点')
  pop()
  await expect.element(textField).not.toBeInTheDocument()
  await openVoiceInput()
  await dictate('再说')
  navigator.closeWithDialogs(navigator.topPage!) // as after a tap on a notification
  void pushNamed('/chat', { args: { selectedConversation: groupChat('g3001') } })
  await expect.element(chatInput).toHaveTextContent('晚点再说')
})

test('the whole text is sent, even if the last words arrive after the button was released', async () => {
  const { world, self } = await openChat(groupChat('g3001'))
  await openVoiceInput()
  await dictate('明天下午')
  await wait(150)
  if (button('发送').query()) await button('发送').last().click()
  simulateSpeech('明天下午三点开庭')
  endRecognition()
  if (textField.query()) await button('发送').last().click()
  const readLatestText = () => world.chat.as(self).getConversation(groupConversationID('g3001')).lastMessage?.textElem?.text
  await expect.poll(readLatestText).toBe('明天下午三点开庭')
})

test('a dictated reply quotes the original message, and the space bar works like the microphone button', async () => {
  const { world, self } = await openChat(singleChat('c5003'))
  const question = page.getByText('会员里包含吗')
  await expect.element(question).toBeVisible()
  longPress(question.element())
  await page.getByRole('menuitem', { name: '回复' }).click()
  await openVoiceInput()
  ;(button('按住说话').element() as HTMLElement).focus()
  await userEvent.keyboard('[Space>]')
  await expect.element(page.getByRole('status', { name: '正在听' })).toBeVisible()
  simulateSpeech('包含的')
  await userEvent.keyboard('[/Space]')
  await button('发送').last().click()
  const readLatestMessage = () => world.chat.as(self).getConversation(singleConversationID('c5003')).lastMessage!
  await expect.poll(() => readQuote(readLatestMessage())?.messageAbstract).toContain('会员里包含吗')
})

test('shows a message if no speech was recognized, and offers the settings if the microphone is denied', async () => {
  await openChat(groupChat('g3001'))
  await openVoiceInput()
  touch('pointerdown')
  endRecognition()
  await expect.poll(shownToasts).toContain('没有听清，请按住再说一次')
  await expect.element(page.getByRole('status', { name: '正在听' })).not.toBeInTheDocument()
  pop()
  vi.spyOn(permissions, 'request').mockResolvedValue('permanentlyDenied')
  await button('语音输入').click()
  await expect.element(page.getByText('还未开启麦克风权限，是否开启麦克风权限？')).toBeVisible()
  expect(textField.query()).toBeNull()
})

test('a voice message can be converted to text', async () => {
  const path = '/appapi/chatGroup/voiceRecognition'
  await openChat(singleChat('c5003'))
  const voiceMessage = button(/^语音\d+秒/).last()
  await expect.element(page.getByText('会员里包含吗')).toBeVisible() // the newest message has loaded, so the layout is stable
  await expect.element(voiceMessage).toBeVisible()
  const convertToText = async () => {
    longPress(voiceMessage.element())
    await page.getByRole('menuitem', { name: '转文字' }).click()
  }
  refuseOnce(path, '语音太短')
  await convertToText()
  await expect.poll(shownToasts).toContain('语音太短')
  await convertToText()
  await expect.element(page.getByText('翻译文本')).toBeVisible()
  expect(sentTo(path)[1]).toEqual({ url: expect.stringContaining('http') })
})
