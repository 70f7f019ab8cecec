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

const field = page.getByRole('textbox', { name: '语音文字' })
const openChat = (selectedConversation: Conversation) => openChatPage('/chat', () => ({ selectedConversation }))

let hear = (_: string) => {}
let end = () => {}

beforeEach(() => {
  vi.spyOn(permissions, 'request').mockResolvedValue('granted')
  vi.spyOn(AsrSpeechRecognition, 'startRecognize').mockImplementation((onText) => {
    hear = onText
    return new Promise((resolve) => {
      end = resolve
    })
  })
  vi.spyOn(AsrSpeechRecognition, 'stopRecognize').mockResolvedValue()
})
afterEach(() => void vi.restoreAllMocks())

async function openVoiceInput() {
  if (!button('语音输入').query()) await button('更多').click()
  await button('语音输入').click()
  await expect.element(field).toBeVisible()
}

function touch(type: string) {
  const microphone = button('按住说话').element()
  microphone.setPointerCapture = () => {}
  microphone.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true }))
}

async function say(text: string) {
  touch('pointerdown')
  await expect.element(page.getByRole('status', { name: '正在听' })).toBeVisible()
  hear(text)
  touch('pointerup')
  await expect.element(page.getByRole('status', { name: '正在听' })).not.toBeInTheDocument()
}

test('dictated text is appended, sent once and then cleared, and unsent text moves to the chat’s input', async () => {
  const { world, self } = await openChat(groupChat('g3001'))
  await openVoiceInput()
  await say('合同看过了，')
  hear('合同看过了。')
  await field.fill('合同已经看过了。')
  hear('合同看过了！')
  await say('明天签字')
  await expect.element(field).toHaveValue('合同已经看过了。明天签字')
  const report = { duration: expect.any(Number), conversationId: 'group_g3001', conversationType: 2, appType: 'client.app' }
  await expect.poll(() => sentTo('/appapi/asrUseLog/add')).toEqual([report, report])

  await button('发送').last().click()
  const latest = () => world.chat.as(self).getConversation(groupConversationID('g3001')).lastMessage?.textElem?.text
  await expect.poll(latest).toBe('合同已经看过了。明天签字')
  await openVoiceInput()
  await say('发不出去的话')
  vi.spyOn(chat, 'createText').mockResolvedValueOnce({ code: -1, desc: '', data: null })
  await button('发送').last().click()
  const written = page.getByRole('textbox', { name: '消息' })
  await expect.element(written).toHaveTextContent('发不出去的话')

  await written.fill('')
  await button('更多').click()
  await openVoiceInput()
  await expect.element(field).toHaveValue('')
  await say('还有一件事')
  pop() // like a tap outside the sheet, which hides the keyboard
  await expect.element(field).not.toBeInTheDocument()
  hear('还有一件事要谈')
  end()
  await expect.element(written).toHaveTextContent('还有一件事要谈')

  await written.fill('')
  await button('更多').click()
  await openVoiceInput()
  await say('晚点')
  pop()
  await expect.element(field).not.toBeInTheDocument()
  await openVoiceInput()
  await say('再说')
  navigator.closeWithDialogs(navigator.topPage!) // as after a tap on a notification
  void pushNamed('/chat', { args: { selectedConversation: groupChat('g3001') } })
  await expect.element(written).toHaveTextContent('晚点再说')
})

test('the whole text is sent, even if the last words arrive after the button was released', async () => {
  const { world, self } = await openChat(groupChat('g3001'))
  await openVoiceInput()
  await say('明天下午')
  await wait(150)
  if (button('发送').query()) await button('发送').last().click()
  hear('明天下午三点开庭')
  end()
  if (field.query()) await button('发送').last().click()
  const latest = () => world.chat.as(self).getConversation(groupConversationID('g3001')).lastMessage?.textElem?.text
  await expect.poll(latest).toBe('明天下午三点开庭')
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
  hear('包含的')
  await userEvent.keyboard('[/Space]')
  await button('发送').last().click()
  const latest = () => world.chat.as(self).getConversation(singleConversationID('c5003')).lastMessage!
  await expect.poll(() => readQuote(latest())?.messageAbstract).toContain('会员里包含吗')
})

test('shows a message if no speech was recognized, and offers the settings if the microphone is denied', async () => {
  await openChat(groupChat('g3001'))
  await openVoiceInput()
  touch('pointerdown')
  end()
  await expect.poll(shownToasts).toContain('没有听清，请按住再说一次')
  await expect.element(page.getByRole('status', { name: '正在听' })).not.toBeInTheDocument()
  pop()
  vi.spyOn(permissions, 'request').mockResolvedValue('permanentlyDenied')
  await button('语音输入').click()
  await expect.element(page.getByText('还未开启麦克风权限，是否开启麦克风权限？')).toBeVisible()
  expect(field.query()).toBeNull()
})

test('a voice message can be converted to text', async () => {
  const path = '/appapi/chatGroup/voiceRecognition'
  await openChat(singleChat('c5003'))
  const voice = button(/^语音\d+秒/).last()
  await expect.element(page.getByText('会员里包含吗')).toBeVisible() // the newest message has loaded, so the layout is stable
  await expect.element(voice).toBeVisible()
  const toText = async () => {
    longPress(voice.element())
    await page.getByRole('menuitem', { name: '转文字' }).click()
  }
  refuseOnce(path, '语音太短')
  await toText()
  await expect.poll(shownToasts).toContain('语音太短')
  await toText()
  await expect.element(page.getByText('翻译文本')).toBeVisible()
  expect(sentTo(path)[1]).toEqual({ url: expect.stringContaining('http') })
})
