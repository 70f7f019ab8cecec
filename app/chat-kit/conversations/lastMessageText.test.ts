import { expect, test } from 'vitest'
import { ElemType, type Message, MessageStatus, messageWith } from '../../platform/chat'
import { lastMessageText } from './lastMessageText'

const senderFields = { sender: 'c5001', nickName: '王伟' }
const { revoked } = MessageStatus

test.each<[Partial<Message>, string]>([
  [{ elemType: ElemType.text, textElem: { text: '合同寄出了吗' } }, '合同寄出了吗'],
  [{ elemType: ElemType.image }, '[图片]'],
  [{ elemType: ElemType.custom }, '[自定义]'],
  [{ ...senderFields, status: revoked }, '王伟撤回了一条消息'],
  [{ ...senderFields, status: revoked, isSelf: true }, '您撤回了一条消息'],
  [{ ...senderFields, cloudCustomData: '{"isRevoke":true,"revokeByAdmin":true}' }, '管理员撤回了一条消息'],
])('the last message %j reads "%s"', (fields, text) => expect(lastMessageText(messageWith(fields))).toBe(text))
