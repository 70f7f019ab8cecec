/*
 * Builds the message modules of the app for one world, each with its display data, a function that
 * returns a user's messages and an unread figure. Notices and customers come from the world, while
 * the other modules hold fixed examples. Every list is newest first, which matters because a
 * numeric `unread` counts from the newest message. The customer module computes its messages per
 * user on each call; the other lists are built once, when `messageModules` runs.
 */
import dayjs from 'dayjs'
import type { User } from '../people'
import type { IconName } from '../shared/icons'
import { formatTime, hoursAgo } from '../shared/times'
import { fileAddress } from '../storage'
import type { World } from '../World'

interface Kind {
  bizName: string
  bizValue: number
  icon: IconName
}
interface Message {
  kind: Kind
  /**
   * Compared as text when customer news is sorted, so the text order of these strings must match
   * their order in time.
   */
  createTime: string
  title: string
  content: string
  params?: object
}
export interface MessageModule {
  value: number
  name: string
  color: string
  icon: IconName
  /**
   * The kinds that messages of this module carry. A message with a kind from elsewhere would break
   * the match between the two lists.
   */
  kinds: Kind[]
  messagesFor: (user: User) => Message[]
  /**
   * How many of the newest messages are unread until the user opens the module. Where messages are read one by one, a function that
   * counts the unread ones.
   */
  unread: number | ((user: User) => number)
}

const followUp: Kind = { bizName: '跟进提醒', bizValue: 31, icon: 'person' }
const newCustomer: Kind = { bizName: '新客户', bizValue: 32, icon: 'person' }
const notice: Kind = { bizName: '平台公告', bizValue: 11, icon: 'megaphone' }
const training: Kind = { bizName: '培训通知', bizValue: 12, icon: 'page' }
const material: Kind = { bizName: '素材更新', bizValue: 23, icon: 'page' }
const progress: Kind = { bizName: '案件进展', bizValue: 21, icon: 'clock' }
const hearing: Kind = { bizName: '开庭提醒', bizValue: 22, icon: 'clock' }
const order: Kind = { bizName: '订单通知', bizValue: 41, icon: 'bag' }

/**
 * Returns messages about the user's own customers: one when a customer is assigned, and one after three days without progress.
 */
export const customerNewsFor = ({ people }: World, { userId }: User) =>
  people.customers
    .filter(({ ownerId }) => ownerId === userId)
    .flatMap(({ name, userIssue, status, createTime }): Message[] => {
      const assignedMessage = { kind: newCustomer, createTime, title: `新客户${name}已分配给您`, content: '请在24小时内联系客户。' }
      // A customer with status "1" created 95 hours ago has an overdue time 23 hours ago and gets
      // both messages. One created 64 hours ago gets only the first, as the three days end in 8
      // hours.
      const overdueTime = dayjs(createTime).add(3, 'day')
      if (status !== '1' || overdueTime.isAfter(dayjs())) return [assignedMessage]
      return [assignedMessage, { kind: followUp, createTime: formatTime(overdueTime), title: `${name}已三天没有跟进`, content: userIssue }]
    })
    .sort((a, b) => b.createTime.localeCompare(a.createTime))

/**
 * The messages are created when this is called, so their `hoursAgo` times stay fixed. Every user
 * receives the same array, so a caller must not change it.
 */
const forAllUsers =
  (...messages: Message[]) =>
  () =>
    messages

/** Returns the modules into which the app groups messages, with their example messages. */
export function messageModules(world: World): MessageModule[] {
  const { sites } = world
  // Only the newest notice, at index 0, gets a cover.
  const notices = world.notices.posted.map(({ noticeId, noticeTitle, createTime }, index) => ({
    kind: noticeTitle.includes('培训') ? training : notice,
    createTime,
    title: noticeTitle,
    content: '点击查看公告详情',
    params: { bizId: noticeId, ...(index === 0 ? { cover: fileAddress(world, encodeURI('examples/宣传海报.svg')) } : {}) },
  }))
  return [
    {
      value: 1,
      name: '公告',
      color: 'FF0074FC',
      icon: 'megaphone',
      kinds: [notice, training],
      messagesFor: () => notices,
      // Counted again on each call, so the figure falls as soon as the user reads a notice.
      unread: (user) => world.notices.unreadOf(user).length,
    },
    {
      value: 2,
      name: '朋友圈',
      color: 'FF17A673',
      icon: 'page',
      kinds: [material],
      messagesFor: forAllUsers({
        kind: material,
        createTime: hoursAgo(26),
        title: '朋友圈素材已更新',
        content: '本周新增普法知识与节日祝福，点击查看。',
        params: { bizId: 8934 },
      }),
      unread: 0,
    },
    {
      value: 3,
      name: '客户',
      color: 'FFFF8A1F',
      icon: 'person',
      kinds: [followUp, newCustomer],
      // Worked out anew on each call, so a follow-up reminder appears once its three days are
      // over.
      messagesFor: (user) => customerNewsFor(world, user),
      unread: 12,
    },
    {
      value: 4,
      name: '订单',
      color: 'FF8E6EFF',
      icon: 'bag',
      kinds: [order],
      messagesFor: forAllUsers({
        kind: order,
        createTime: hoursAgo(30),
        title: 'IT解决方案可以预约了',
        content: '案件管理与知识库系统开放预约，点击了解详情。',
        params: { h5Url: `${sites.pages}/article/it_solutions` },
      }),
      unread: 0,
    },
    {
      value: 5,
      name: '案件',
      color: 'FFD9534F',
      icon: 'clock',
      kinds: [progress, hearing],
      messagesFor: forAllUsers(
        { kind: hearing, createTime: hoursAgo(7), title: '买卖合同纠纷案即将开庭', content: '请提醒客户携带身份证件与证据原件。' },
        { kind: progress, createTime: hoursAgo(52), title: '法院已受理立案申请', content: '受理通知书已上传到案件时间轴。' },
      ),
      unread: 1,
    },
  ]
}
