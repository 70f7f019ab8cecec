import type { Customer } from '../../people'
import type { Files } from '../Files'
import { card, consultationPictures, shopTalk } from './cards'
import type { ExampleMessage } from './ExampleMessage'
import { photo, textFile, voice } from './media'

const demandLetter = `律师函（草稿）

致：收货方
贵司于合同约定期限届满后仍未支付货款人民币186,000元。
请于收到本函之日起七日内付清，逾期将依法提起诉讼。
`

/** Speakers: a salesperson and a customer. */
export const salesTalks: ((files: Files, customer: Customer) => ExampleMessage[])[] = [
  (files) => [
    [1, '您好，我们公司有一笔货款被拖欠了大半年，你们能帮忙处理吗？'],
    [0, '您好！可以的，方便说一下金额和对方公司的情况吗？', 2],
    [1, '一共18万6，对方一直说资金紧张', 3],
    [1, photo(files, ['对 账 单', '货款合计：186,000元', '已付：0元', '确认日期：3月12日', '（盖章）']), 1],
    [0, '收到，对账单有对方盖章，证据很有利。', 4],
    [0, '建议先发一份律师函，多数客户收到后一周内就会付款。', 1],
    [1, voice(files), 5],
    [0, '明白，我请苏律师今天先把函件拟出来给您看。', 3],
    [0, textFile(files, '律师函（草稿）.txt', demandLetter), 95],
    [1, '写得很清楚，就按这个发吧', 12],
    [1, '另外我们还有两份采购合同想请律师看看，会员里包含吗？', 1],
  ],
  () => [
    [0, '您好，您上次咨询的年度法律顾问服务，方案已经整理好了。'],
    [1, '好的，麻烦发我看看', 20],
    [0, card({ businessID: 'companyHealthElem', title: '企业法律体检', info: '合同、用工、知识产权三项风险免费检测' }), 2],
    [1, '这个体检需要准备什么材料？', 8],
    [0, '营业执照和最近用的一份劳动合同就可以，当天出报告。', 2],
    [1, '行，我让人事明天上午发给你', 15],
  ],
  () => [
    [1, '请问合同审核一般多久能好？'],
    [0, '普通合同24小时内，着急的话可以加急，4小时出意见。', 3],
    [1, '那就普通的吧，谢谢', 1],
    [0, '不客气，有问题随时找我。', 1],
  ],
  shopTalk,
]

/** Speakers: customer service, a salesperson, a lawyer and the customer. */
export const consultation = (files: Files): ExampleMessage[] => [
  [0, '大家好，本群为客户提供一对一法律咨询服务，有问题可以直接在群里提问。'],
  [3, '苏律师您好，员工离职后去了竞争对手那里，竞业协议还有效吗？', 6],
  [2, '您好，关键看公司有没有按月支付竞业补偿金。方便把协议拍给我看一下吗？', 4],
  [3, photo(files, ['竞业限制协议', '期限：离职后12个月', '补偿金：每月3,000元', '违约金：100,000元']), 7],
  [3, consultationPictures(files), 3],
  [2, '协议约定是清楚的，只要补偿金一直在发，就可以要求对方停止并支付违约金。', 9],
  [1, '需要的话我们可以先出一份告知函，费用包含在会员服务里。', 3],
  [3, '好的，补偿金都有转账记录，我整理一下', 11],
]

/** First message in the group of a new member. */
export const welcomeText = '您的会员已生效，合同审核、律师函、催款都可以直接在群里说。'

/** Speakers: customer service, a salesperson, a lawyer and the customer. */
export const serviceTalks: ((files: Files) => ExampleMessage[])[] = [
  (files) => [
    [0, '您好，您的专属服务群已经建好，合同审核、律师函、催款都可以直接在群里说。'],
    [3, '好的，正好有一份采购合同要签，麻烦帮忙看看', 30],
    [2, '请把合同发到群里，今天下班前给您审核意见。', 6],
    [3, photo(files, ['采 购 合 同', '标的：办公设备一批', '价款：48,000元', '交货：签约后十日内']), 9],
    [3, '收到，谢谢苏律师', 2],
  ],
  () => [
    [3, '上次那封律师函对方收到了吗？'],
    [2, '物流显示前天已签收，对方法务今天来过电话，愿意分两期付清。', 12],
    [1, '太好了，我们把还款协议一起准备好。', 3],
    [3, '辛苦大家了，协议好了我来盖章', 8],
  ],
  () => [
    [0, '本月的服务报告已经整理好，稍后发给您。'],
    [3, '好的。另外有个员工要离职，手续上有什么要注意的？', 45],
    [2, '请让员工提交书面辞职申请，并在离职当天办完交接和工资结算。', 10],
  ],
]

/** Speakers: the director, two salespeople, the lawyer and customer service. */
const teamTalk: ExampleMessage[] = [
  [0, '本周例会改到周四下午三点，请大家提前准备客户跟进情况。'],
  [1, '收到', 2],
  [2, '收到，杭州这边有两个客户准备签约，会上一起说', 5],
  [3, '合同审核的模板我更新了一版，放到资源库里了', 40],
  [4, '好的，我通知各群客服使用新版', 6],
]

/** Speakers: a lawyer, the director and customer service. */
const reviewTalk: ExampleMessage[] = [
  [0, '本周待审的合同有七份，急件请在标题里注明“加急”。'],
  [1, '苏州那份采购合同客户明天要签，麻烦优先看一下', 14],
  [0, '已经在看了，今晚给意见。', 3],
]

const rules: ExampleMessage[] = [
  [0, '本群只发布制度与通知，请大家及时查看。'],
  [0, '即日起，群内沟通需在30分钟内首次回复客户。', 2400],
]

/** The chats of the internal groups, in the order of the groups. */
export const internalTalks = [teamTalk, reviewTalk, rules]

/** Texts about a forwarded customer chat: the request to a colleague, and the reply that quotes it. */
export const forwardedChatTexts = { request: '这位客户的情况麻烦跟进一下，聊天记录在上面', reply: '收到，我今天联系' }

export const notices = ['您有一份合同待确认，请及时处理。', '本月业绩报表已生成，可在数据看板查看。']
