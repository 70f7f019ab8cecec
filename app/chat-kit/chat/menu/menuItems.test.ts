import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ElemType, type Message, MessageStatus, messageWith } from '../../../platform/chat'
import { serverClock } from '../../../platform/serverClock'
import type { KitChatSeparateViewModel } from '../../models/KitChatSeparateViewModel'
import { menuItemsFor } from './menuItems'

const nowSeconds = 1_800_000_000
beforeEach(() => void vi.useFakeTimers({ now: nowSeconds * 1000, toFake: ['Date'] }))

const ownFields = { isSelf: true, timestamp: nowSeconds - 60 }
const text = { elemType: ElemType.text, textElem: { text: '你好' } }
const custom = (data: string) => ({ elemType: ElemType.custom, customElem: { data } })

const captionsFor = (message: Partial<Message>) => {
  const model = {} as KitChatSeparateViewModel // only used when an item is clicked
  return menuItemsFor(messageWith(message), model).map(({ caption }) => caption)
}

test.each<[string, Partial<Message>, string]>([
  ['an own text', { ...ownFields, ...text }, '复制 转发 回复 多选 翻译 删除 撤回'],
  ['an own text that is too old to be revoked', { ...ownFields, ...text, timestamp: nowSeconds - 120 }, '复制 转发 回复 多选 翻译 删除'],
  ['a text of another user', { timestamp: nowSeconds, ...text }, '复制 转发 回复 多选 翻译 删除'],
  ['a picture that could not be sent', { ...ownFields, elemType: ElemType.image, status: MessageStatus.failed }, '转发 回复 多选 删除'],
  ['a call', custom('{"businessID":1}'), '多选 删除'],
  ['a vote', custom('{"businessID":"group_poll"}'), '回复 多选 删除'],
  ['a custom message with invalid data', custom('{"businessID":'), '转发 回复 多选 删除'],
])('the menu of %s contains only possible actions', (_, message, captions) => {
  expect(captionsFor(message)).toEqual(captions.split(' '))
})

test('on a phone whose clock is fast, a message can be revoked for as long as on others', () => {
  onTestFinished(() => serverClock.set(nowSeconds))
  serverClock.set(nowSeconds - 180)
  expect(captionsFor({ ...ownFields, timestamp: nowSeconds - 240 })).toContain('撤回')
})
