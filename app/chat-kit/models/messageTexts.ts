import { ElemType, type Message } from '../../platform/chat'

interface KindTexts {
  /** Sent with a reply, for users whose app can't find the quoted message. */
  summary: string
  /**
   * Shown above the input while the user writes a reply, in previews of forwarded messages, and in the conversation list. The list
   * has texts of its own for custom messages and group tips: see `lastMessageText`.
   */
  abstract: string
}

const textsByType: Record<ElemType, KindTexts> = {
  [ElemType.none]: { summary: '[没有元素]', abstract: '未知消息' },
  [ElemType.text]: { summary: '[文本消息]', abstract: '' },
  [ElemType.custom]: { summary: '[自定义消息]', abstract: '消息' },
  [ElemType.image]: { summary: '[图片消息]', abstract: '[图片]' },
  [ElemType.sound]: { summary: '[语音消息]', abstract: '[语音]' },
  [ElemType.video]: { summary: '[视频消息]', abstract: '[视频]' },
  [ElemType.file]: { summary: '[文件消息]', abstract: '[文件]' },
  [ElemType.location]: { summary: '[位置消息]', abstract: '[位置]' },
  [ElemType.face]: { summary: '[表情消息]', abstract: '[表情]' },
  [ElemType.groupTips]: { summary: '[群消息]', abstract: '群提示' },
  [ElemType.merged]: { summary: '[合并消息]', abstract: '[聊天记录]' },
}

export const getMessageSummary = ({ elemType, textElem }: Message) => textElem?.text || (textsByType[elemType]?.summary ?? '')

export function getAbstractMessage({ elemType, textElem, fileElem }: Message): string {
  if (textElem) return textElem.text
  const { abstract } = textsByType[elemType] ?? textsByType[ElemType.none]!
  return fileElem ? `${abstract} ${fileElem.fileName}` : abstract
}
