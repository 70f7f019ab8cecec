import { expect, test, vi } from 'vitest'
import { ImRefresh, RefreshContractSure } from '../../core/events'
import { type Content, ElemType, GroupTip, messageWith, systemAccount } from '../../platform/chat'
import { notifications } from '../../platform/notifications'
import { GroupMemberJoined, handleNewMessage } from './newMessages'

const customContent = (data: unknown): Content => ({
  elemType: ElemType.custom,
  customElem: { data: typeof data === 'string' ? data : JSON.stringify(data) },
})
const tipContent = (type: GroupTip) => ({ elemType: ElemType.groupTips, groupTipsElem: { type, groupID: 'g1' } }) as Content

const serviceLog = customContent({ type: 'serviceLog', title: '服务进度', content: '合同已寄出' })

test.each<[string, Content, unknown[], sender?: string]>([
  ['a change of services', customContent({ msgBizType: 0 }), ['serviceImRefresh']],
  ['a payment', customContent({ msgBizType: 4 }), []],
  ['a contract and a refresh', customContent({ msgBizType: 0, businessID: 'ContractElem' }), ['serviceImRefresh', 'contract']],
  ['a log of a service', serviceLog, ['服务进度：合同已寄出']],
  ['a log forged by another user', serviceLog, [], 'c5003'],
  ['a log without a title', customContent({ type: 'serviceLog', content: '合同已寄出' }), []],
  ['text instead of JSON', customContent('evaluateInfoNotify'), []],
  ['null', customContent('null'), []],
  ['a member joining', tipContent(GroupTip.joined), [{ groupID: 'g1' }]],
  ['a member leaving', tipContent(GroupTip.left), []],
])('a message with %s causes only its own events and notifications', async (_, content, expected, sender = systemAccount) => {
  const effects: unknown[] = []
  const addEffect = (effect: unknown) => void effects.push(effect)
  vi.spyOn(notifications, 'show').mockImplementation(async ({ title, body }) => addEffect(`${title}：${body}`))
  const subscriptions = [ImRefresh.on(addEffect), RefreshContractSure.on(() => addEffect('contract')), GroupMemberJoined.on(addEffect)]

  handleNewMessage(messageWith({ ...content, sender }))
  await new Promise((resolve) => setTimeout(resolve))
  for (const stop of subscriptions) stop()
  vi.restoreAllMocks()
  expect(effects).toEqual(expected)
})
