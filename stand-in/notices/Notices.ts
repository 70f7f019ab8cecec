/*
 * Holds the example notices and records which users have read each one. `posted` is built first,
 * newest first, and the constructor then gives every notice its set of readers. `unreadOf` and
 * `read` both work on these sets, so a notice marked as read drops out of the next unread list for
 * that user.
 */
import type { People, User } from '../people'
import { hoursAgo } from '../shared/times'

export interface Notice {
  /**
   * Counts down from 301 for the newest to 290 for the oldest of the twelve examples.
   */
  noticeId: number
  noticeTitle: string
  noticeType: string
  noticeContent: string
  createTime: string
  attachments: { attachmentName: string; file: string }[]
}

/**
 * File paths are stored unencoded. Whoever builds an address from them applies `encodeURI`.
 */
const contract = { attachmentName: '法律服务合同.pdf', file: 'examples/法律服务合同.pdf' }
const poster = { attachmentName: '节日宣传海报.svg', file: 'examples/宣传海报.svg' }
const video = { attachmentName: '平台介绍视频.mp4', file: 'examples/平台介绍.mp4' }

/**
 * The texts go in unchanged, so inline markup within them, such as bold passages, is kept.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')

/** The newest first; each with the hours since it was posted. */
const exampleNotices: [hours: number, title: string, content: string, attachments?: (typeof contract)[]][] = [
  [
    5,
    '关于节假日期间服务安排的通知',
    paragraphs(
      '各位同事：',
      '节假日期间<strong>法律咨询群照常服务</strong>，值班律师在线时间为每日 9:00 至 18:00。客户的紧急事项请先在群内登记，再联系值班客服。',
      '假期内到期的工单顺延至节后第一个工作日处理。祝大家节日愉快！',
    ),
    [poster],
  ],
  [
    29,
    '法律服务合同范本已更新',
    `${paragraphs('即日起，新签客户统一使用新版《法律服务合同》。主要变化：')}<ul><li>补充了个人信息保护条款；</li><li>明确服务期限自双方签字之日起计算；</li><li>付款方式增加对公转账。</li></ul>${paragraphs('旧版合同在本月底前仍可签署，请提前与客户沟通。')}`,
    [contract, video],
  ],
  [54, '本周五晚系统升级', '本周五 23:00 至次日 2:00 进行系统升级，期间暂停合同签署与付款，聊天不受影响。'],
  [98, '客户外访须提前一天申请', '为保障人身安全，外访申请请至少提前一天提交，并填写完整的地址与联系人。'],
  [150, '新人培训课程上线', paragraphs('《电话沟通的五个关键时刻》等六门新课已在课程中心上线，新入职同事请在两周内完成学习。')],
  [200, '关于规范客户资料填写的通知', '请如实填写客户的联系方式与诉求，不得代客户填写，不得重复建档。'],
  [290, '上月业绩排行已公布', '上月业绩排行可在排行榜查看，感谢每一位同事的努力。'],
  [360, '发票申请流程调整', '客户申请发票时，请提供统一社会信用代码与接收邮箱，财务将在三个工作日内开具。'],
  [450, '法务群命名规则', '新建法务群请使用“企业全称＋法律咨询群”的格式，方便律师与客服查找。'],
  [530, '律师函服务范围说明', '律师函服务包含一次起草、一次修改与一次寄送，加急件当日寄出。'],
  [640, '谨防冒充客服的诈骗电话', '平台客服不会向您索要密码或验证码。如遇可疑来电，请立即挂断并向主管报告。'],
  [800, '协作端新版本发布', '新版本优化了聊天与客户管理的速度，请在“关于”中检查更新。'],
]

/** Number of the newest notices that nobody has read at the start. */
const unreadCount = 3

/** The company's notices, and who has read them. */
export class Notices {
  /** The newest first. */
  readonly posted = exampleNotices.map(
    ([hours, noticeTitle, noticeContent, attachments = []], index): Notice => ({
      noticeId: 301 - index,
      noticeTitle,
      noticeType: '2',
      noticeContent,
      createTime: hoursAgo(hours),
      attachments,
    }),
  )
  /**
   * Keyed by object identity: a copy of a notice or a user would not be recognised.
   */
  private readonly readers: Map<Notice, Set<User>>

  constructor({ users }: People) {
    // The notices at index 0 to 2 start without readers, and the rest count as read by all users
    // present now.
    this.readers = new Map(this.posted.map((notice, index) => [notice, new Set(index < unreadCount ? [] : users)]))
  }

  unreadOf = (user: User) => this.posted.filter((notice) => !this.readers.get(notice)!.has(user))

  /**
   * Reading twice changes nothing, as readers form a set. The notice must come from `posted`, or
   * there is no set to add to.
   */
  read(user: User, notice: Notice) {
    this.readers.get(notice)!.add(user)
  }
}
