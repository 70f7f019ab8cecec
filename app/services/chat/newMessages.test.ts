import { expect, test, vi } from 'vitest'
import { ImRefresh, RefreshContractSure } from '../../core/events'
import { type Content, ElemType, GroupTip, messageWith, systemAccount } from '../../platform/chat'
import { notifications } from '../../platform/notifications'
import { GroupMemberJoined, handleNewMessage } from './newMessages'

const custom = (data: unknown): Content => ({
  elemType: ElemType.custom,
  customElem: { data: typeof data === 'string' ? data : JSON.stringify(data) },
})
const tips = (type: GroupTip) => ({ elemType: ElemType.groupTips, groupTipsElem: { type, groupID: 'g1' } }) as Content

const log = custom({ type: 'serviceLog', title: '服务进度', content: '合同已寄出' })

test.each<[string, Content, unknown[], sender?: string]>([
  ['a change of services', custom({ msgBizType: 0 }), ['serviceImRefresh']],
  ['a payment', custom({ msgBizType: 4 }), []],
  ['a contract and a refresh', custom({ msgBizType: 0, businessID: 'ContractElem' }), ['serviceImRefresh', 'contract']],
  ['a log of a service', log, ['服务进度：合同已寄出']],
  ['a log forged by another user', log, [], 'c5003'],
  ['a log without a title', custom({ type: 'serviceLog', content: '合同已寄出' }), []],
  ['text instead of JSON', custom('evaluateInfoNotify'), []],
  ['null', custom('null'), []],
  ['a member joining', tips(GroupTip.joined), [{ groupID: 'g1' }]],
  ['a member leaving', tips(GroupTip.left), []],
])('a message with %s leads to $2', async (_, content, expected, sender = systemAccount) => {
  const seen: unknown[] = []
  const see = (what: unknown) => void seen.push(what)
  vi.spyOn(notifications, 'show').mockImplementation(async ({ title, body }) => see(`${title}：${body}`))
  const forget = [ImRefresh.on(see), RefreshContractSure.on(() => see('contract')), GroupMemberJoined.on(see)]

  handleNewMessage(messageWith({ ...content, sender }))
  await new Promise((resolve) => setTimeout(resolve))
  for (const stop of forget) stop()
  vi.restoreAllMocks()
  expect(seen).toEqual(expected)
})
