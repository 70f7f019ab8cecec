/*
 * Defines the writing assistants: what each asks in its form, what it costs and how it turns the
 * answers into a text. The texts are templates filled with the user's answers, with a fallback for
 * each blank one. The functions at the end convert an assistant for its uses elsewhere: as a
 * service to be paid, as rules for checking the form, and as a row or detailed answer for the app.
 */
import { type IconName, signIcon } from '../shared/icons'
import type { Service } from './services'

/**
 * Answers by the field of their form item. Multiple choices arrive as one text separated by
 * commas, which textOr handles.
 */
type Values = Record<string, string | null>

interface FormItem {
  /**
   * Key of the answer. It must match the name that the assistant's write function reads, or the
   * answer is replaced by the fallback.
   */
  field: string
  /** "1" single-line text, "2" multi-line text, "3" picker wheel, "4" single choice, "5" multiple choice. */
  formType: string
  name: string
  isRequired?: '1'
  placeholder?: string
  options?: string[]
}

interface Assistant {
  id: number
  title: string
  subTitle: string
  icon: IconName
  colour: string
  /** 1 responds with the whole text, 2 streams it. */
  modelType: 1 | 2
  /**
   * In points. 0 makes the assistant free, and an included use of type 5 is then kept.
   */
  price: number
  isVip: 0 | 1
  formList: FormItem[]
  write: (values: Values) => string
}

const createTopicItem = (name: string, placeholder: string): FormItem => ({
  field: 'topic',
  formType: '1',
  name,
  isRequired: '1',
  placeholder,
})
const tones = ['亲切自然', '专业严谨', '幽默风趣']
const toneItem: FormItem = { field: 'tone', formType: '4', name: '语气', options: tones }
/**
 * The keys must equal the texts in tones, because the chosen option itself is looked up here. A
 * tone that is missing or unknown finds nothing, and each assistant then picks its own default.
 */
const openings: Values = {
  亲切自然: '大家好，我是您身边的法律顾问。',
  专业严谨: '各位好，今天我们从法律条文说起。',
  幽默风趣: '先问您一个问题：合同您是从头看，还是直接签？',
}
/**
 * Trims the text, drops one comma at its end and turns the others into Chinese list commas:
 * "企业老板,创业者," becomes "企业老板、创业者". Trimming comes first, so that a comma before trailing spaces is
 * still found at the end. The fallback applies last, so blanks or a lone comma count as no answer.
 */
const textOr = (text: string | null | undefined, fallback: string) =>
  String(text ?? '')
    .trim()
    .replace(/,$/, '')
    .replaceAll(',', '、') || fallback

export const assistants: Assistant[] = [
  {
    id: 1,
    title: '口播文案',
    subTitle: '一分钟讲清一个法律点',
    icon: 'megaphone',
    colour: '#3b7bff',
    modelType: 2,
    price: 5,
    isVip: 0,
    formList: [
      createTopicItem('视频主题', '例如：签合同要注意什么'),
      { field: 'points', formType: '2', name: '想讲的要点', placeholder: '写下您想告诉观众的内容' },
      { field: 'length', formType: '3', name: '视频时长', options: ['30秒', '1分钟', '2分钟'] },
      toneItem,
      { field: 'audience', formType: '5', name: '面向人群', options: ['企业老板', '创业者', '个人用户'] },
    ],
    // Only the topic is required, so the other answers need fallbacks that fit into the sentence
    // around them.
    write: ({
      topic,
      points,
      tone,
      audience,
    }) => `${openings[tone ?? ''] ?? openings.亲切自然}今天和${textOr(audience, '大家')}聊一聊「${textOr(topic, '签合同')}」。

第一，先看清对方是谁。名称、证照、授权，少一样都可能让您日后找不到人。

第二，${textOr(points, '把金额、时间和违约责任写具体，别用“尽快”“适当”这样的词')}。

第三，留好证据。聊天记录、转账凭证、送货单，都可能在关键时候帮您一把。

觉得有用，就收藏起来。有法律问题，随时问我。`,
  },
  {
    id: 2,
    title: '爆款标题',
    subTitle: '给视频起个好标题',
    icon: 'page',
    colour: '#ff8a3d',
    modelType: 1,
    price: 0,
    isVip: 0,
    formList: [createTopicItem('视频内容', '用一句话说说视频讲什么')],
    write: ({ topic }) => `${textOr(topic, '签合同')}，90%的人都忽略了这一点`,
  },
  {
    id: 3,
    title: '法律科普',
    subTitle: '把法条讲成大白话',
    icon: 'person',
    colour: '#17a673',
    modelType: 2,
    price: 0,
    isVip: 0,
    formList: [createTopicItem('想讲的法律问题', '例如：试用期可以随时辞退吗'), toneItem],
    // The default opening is the formal one here, unlike in the other assistants with a choice of
    // tone.
    write: ({ topic, tone }) => `${openings[tone ?? ''] ?? openings.专业严谨}很多人问：${textOr(topic, '试用期可以随时辞退吗')}？

答案是：要看有没有依据。法律保护的是讲道理、有证据的一方。

遇到这种情况，先别急着争吵。把书面材料留好，问清楚对方的理由，再请专业的人帮您看一看。`,
  },
  {
    id: 4,
    title: '直播话术',
    subTitle: '开场、互动、收尾一次写好',
    icon: 'clock',
    colour: '#8a5cf6',
    modelType: 2,
    price: 10,
    isVip: 1,
    formList: [
      createTopicItem('直播主题', '例如：企业用工风险'),
      { field: 'gift', formType: '1', name: '直播福利', placeholder: '例如：免费咨询一次' },
    ],
    write: ({ topic, gift }) => `欢迎来到直播间！今天聊「${textOr(topic, '企业用工风险')}」，全程都是干货。

刚进来的朋友，把您遇到的问题打在公屏上，我一个一个回答。

最后送大家一份福利：${textOr(gift, '免费法律咨询一次')}。想要的朋友，现在点一点关注。`,
  },
  {
    id: 5,
    title: '朋友圈文案',
    subTitle: '专业又不生硬',
    icon: 'bag',
    colour: '#e0557a',
    modelType: 1,
    price: 2,
    isVip: 1,
    formList: [createTopicItem('想发的内容', '例如：帮客户追回了货款')],
    write: ({ topic }) => `${textOr(topic, '帮客户追回了货款')}。每一次托付，都认真对待。有法律问题，随时找我。`,
  },
  {
    id: 6,
    title: '案例解析',
    subTitle: '把案子讲成故事',
    icon: 'place',
    colour: '#0f9bb5',
    modelType: 2,
    price: 5,
    isVip: 0,
    formList: [{ field: 'case', formType: '2', name: '案情经过', isRequired: '1', placeholder: '写下时间、人物和争议' }, toneItem],
    // Takes the answers as a whole, because "case" is a reserved word and can't become a variable
    // by plain destructuring.
    write: (values) => `${openings[values.tone ?? ''] ?? openings.亲切自然}今天讲一个真实的故事。

${textOr(values.case, '老王把货送到了，钱却迟迟收不回来')}。

官司怎么赢的？靠的是一张不起眼的送货单。签字、日期、数量，写得清清楚楚。

记住一句话：平时多留一份证据，关键时候少走一段弯路。`,
  },
]

/**
 * All assistants share one service id and type 5, so they draw on the same included uses. Title
 * and price tell them apart in the payment records.
 */
export const serviceOf = ({ title, price }: Assistant): Service => ({ id: 51, type: 5, name: title, description: '', price })

/** Returns the rules for the required fields of an assistant's form. */
export const rulesOf = ({ formList }: Assistant) =>
  Object.fromEntries(formList.filter(({ isRequired }) => isRequired).map(({ field, name }) => [field, `请输入${name}`]))

/**
 * Picks the fields by name, so the write function and the form stay out of the list. The price is
 * sent as text.
 */
export const assistantRow = ({ id, title, subTitle, icon, colour, price, isVip }: Assistant) => ({
  id,
  title,
  subTitle,
  isVip,
  priceType: 1,
  price: String(price),
  icon: signIcon(icon, colour),
})

/**
 * Builds on the list row, then replaces its text price with the number, so the order of the spread
 * matters. Each option becomes a pair with the same label and value, which means the answers hold
 * the visible text.
 */
export const assistantDetails = ({ formList, modelType, price, ...assistant }: Assistant) => ({
  ...assistantRow({ formList, modelType, price, ...assistant }),
  modelType,
  price,
  formList: formList.map(({ options, ...item }) => ({ ...item, options: options?.map((value) => ({ label: value, value })) })),
})
