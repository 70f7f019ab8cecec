import dayjs from 'dayjs'
import { postedNotices } from '../notices/posted'
import type { IconName } from '../shared/icons'
import { fileAddress } from '../storage'
import type { World } from '../World'

interface Kind {
  bizName: string
  bizValue: number
  icon: IconName
}
interface Message {
  kind: Kind
  hours: number
  title: string
  content: string
  params?: object
}
interface Module {
  value: number
  name: string
  color: string
  icon: IconName
  kinds: Kind[]
  messages: Message[]
  /** So many of the newest are unread when the back end starts. */
  unread: number
}

const followUp: Kind = { bizName: '跟进提醒', bizValue: 31, icon: 'person' }
const newCustomer: Kind = { bizName: '新客户', bizValue: 32, icon: 'person' }
const notice: Kind = { bizName: '平台公告', bizValue: 11, icon: 'megaphone' }
const training: Kind = { bizName: '培训通知', bizValue: 12, icon: 'page' }
const progress: Kind = { bizName: '案件进展', bizValue: 21, icon: 'clock' }
const hearing: Kind = { bizName: '开庭提醒', bizValue: 22, icon: 'clock' }
const order: Kind = { bizName: '订单通知', bizValue: 41, icon: 'bag' }

/** The modules that send messages, with what they have sent. */
export function messageModules(world: World): Module[] {
  const { people, origins } = world
  const notices = postedNotices(world).map(({ noticeId, noticeTitle, createTime }, index) => ({
    kind: noticeTitle.includes('培训') ? training : notice,
    hours: dayjs().diff(createTime, 'hour'),
    title: noticeTitle,
    content: '点击查看公告详情',
    params: { bizId: noticeId, ...(index === 0 ? { cover: fileAddress(world, encodeURI('examples/宣传海报.svg')) } : {}) },
  }))
  const customers = people.customers
    .slice(0, 26)
    .map(({ name, userIssue }, index) =>
      index % 5
        ? { kind: followUp, hours: 3 + index * 9, title: `${name}已三天没有跟进`, content: userIssue }
        : { kind: newCustomer, hours: 3 + index * 9, title: `新客户${name}已分配给您`, content: '请在24小时内联系客户。' },
    )
  return [
    { value: 1, name: '公告', color: 'FF0074FC', icon: 'megaphone', kinds: [notice, training], messages: notices, unread: 3 },
    {
      value: 2,
      name: '案件',
      color: 'FF17A673',
      icon: 'clock',
      kinds: [progress, hearing],
      messages: [
        {
          kind: hearing,
          hours: 7,
          title: '买卖合同纠纷案即将开庭',
          content: '请提醒客户携带身份证件与证据原件。',
          params: { bizId: 9001 },
        },
        { kind: progress, hours: 52, title: '法院已受理立案申请', content: '受理通知书已上传到案件时间轴。', params: { bizId: 9002 } },
      ],
      unread: 1,
    },
    { value: 3, name: '客户', color: 'FFFF8A1F', icon: 'person', kinds: [followUp, newCustomer], messages: customers, unread: 12 },
    {
      value: 4,
      name: '订单',
      color: 'FF8E6EFF',
      icon: 'bag',
      kinds: [order],
      messages: [
        {
          kind: order,
          hours: 30,
          title: 'IT解决方案可以预约了',
          content: '案件管理与知识库系统开放预约，点击了解详情。',
          params: { h5Url: `${origins[0]}/article/it_solutions` },
        },
      ],
      unread: 0,
    },
  ]
}
