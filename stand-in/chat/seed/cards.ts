/*
 * Builds the example chats that show the app's special messages, such as payment, contract, goods
 * and work order cards. The functions return only content, speaker numbers and gaps in minutes;
 * pictures and the video are stored in Files along the way, and the messages refer to them by
 * address. Figures within a chat have to agree: in the shop chat, the goods price 19900 and the
 * order amount 17900 differ by the coupon's 20 yuan, so both are in hundredths of a yuan.
 */
import dayjs from 'dayjs'
import { type Content, ElemType } from '../../../app/platform/chat/protocol'
import { workOrderNameOf } from '../../legalWork/exampleWorkOrders'
import type { Customer, Membership } from '../../people'
import { paperPhoto, portrait, svgAddress } from '../../shared/drawings'
import { exampleFiles } from '../../storage/exampleFiles'
import type { Files } from '../Files'
import { type RequestedPayment, type ServiceCase, shopOrderOf } from './createExampleServiceCases'
import type { ExampleMessage } from './ExampleMessage'
import { photo } from './media'

/**
 * The data travels as JSON text inside the message, so it must consist of plain values. A property
 * that is undefined disappears from the text.
 */
export const card = (data: object): Content => ({ elemType: ElemType.custom, customElem: { data: JSON.stringify(data) } })

/**
 * Draws the lines as a picture, stores it and returns only its address, which is what the cards
 * hold. Each call adds a file.
 */
const addPaperPhoto = (files: Files, lines: string[]) => files.add(paperPhoto(lines), '照片.svg').url

/**
 * One inner array is one page, which serviceWithCards turns into one picture. A membership of 2
 * years for 3000 shows '2年，3000元' on the third page, so the contract matches the customer's data.
 */
const contractPages = ({ amount, years }: Membership) => [
  ['法律服务合同', '甲方：委托人', '乙方：服务平台'],
  ['服务内容', '合同审核、律师函', '常年法律咨询'],
  ['服务期限与费用', `${years}年，${amount}元`, '签约时一次付清'],
  ['争议解决', '协商不成的，向甲方', '所在地法院起诉'],
  ['签署页', '甲方（盖章）', '乙方（盖章）'],
]

/** A video that is too big for the chat service, so that the app downloads it by itself. The stored file is only a short example. */
function courtVideo(files: Files): Content {
  // The key must exist in exampleFiles: the exclamation mark only silences the type check, and a
  // missing entry would throw here.
  const { uuid, url } = files.add(exampleFiles['examples/平台介绍.mp4']!(), '庭审录像（第一次开庭）.mp4')
  // UUID and url come from the stored file, so the download works, while fileSize is a fixed
  // figure that doesn't follow the clip. The name is repeated from the line above and should stay
  // the same in both.
  const fileElem = { path: '', fileName: '庭审录像（第一次开庭）.mp4', fileSize: 268_900_000, UUID: uuid, url, localUrl: '' }
  return { elemType: ElemType.file, fileElem }
}

/**
 * The chat of a service group, from the contract to the delivered work. Speakers: customer service, a salesperson, a lawyer and
 * the customer. The last message is `minutesAgo` old.
 */
export function serviceWithCards(files: Files, { membership, paid, open, workOrder }: ServiceCase, minutesAgo: number): ExampleMessage[] {
  // Used for both the paid and the open order, so that the two cards differ only in their order
  // data. The amount is text with two decimals: 980 becomes '980.00'.
  const paymentCard = ({ orderSn, yuan, content }: RequestedPayment) =>
    card({ businessID: 'ChatGroupPayElem', orderSn, status: '1', money: yuan.toFixed(2), content, desc: '群支付订单' })
  // Ages in whole minutes, in the order bought, ordered, delivered. The gaps below are differences
  // between them, so the dates must run in that order or a gap becomes negative.
  const [boughtMinutesAgo, orderedMinutesAgo, deliveredMinutesAgo] = [
    membership.createTime,
    workOrder.createTime,
    workOrder.finishTime,
  ].map((time) => dayjs().diff(time, 'minute')) as [number, number, number]
  // The gaps are chosen so that, counted back from the last message, the chat fits the dates of
  // the case. If the work was delivered 2000 minutes ago and minutesAgo is 60, the video follows
  // the delivery card after 2000 - 60 - 36 = 1904 minutes, and 1904 + 1 + 35 + 60 leads back to
  // 2000. The lawyer's reply before that card falls on the time of the order in the same way.
  // Delivery must be more than minutesAgo + 36 minutes old, and changing a late gap means
  // adjusting the 36.
  return [
    [0, '欢迎入群！合同已经发出，请核对后确认。'],
    [
      3,
      card({ businessID: 'ContractElem', status: '0', datumUrl: contractPages(membership).map((lines) => addPaperPhoto(files, lines)) }),
      25,
    ],
    [1, '收到，合同没问题。麻烦客服发一下付款单', 3],
    [0, card({ msgBizType: 4, discountPrice: String(paid.yuan), orderSn: paid.orderSn }), 2],
    [0, paymentCard(paid), 1],
    [0, card({ msgBizType: 7, paidAmount: paid.yuan.toFixed(2) }), 18],
    [0, card({ businessID: 'PayElem', money: paid.yuan.toFixed(2), info: paid.content, payType: '微信支付' }), 1],
    [3, `先帮我们安排${workOrder.serverTypeStr}吧`, boughtMinutesAgo - orderedMinutesAgo],
    [3, photo(files, ['对 方 草 稿', '第七条 违约金每日千分之五', '第九条 争议由供方所在地法院管辖']), 2],
    [2, '好的，两个工作日内交付。', 2],
    [
      2,
      card({
        businessID: 'ServiceLogFinishElem',
        ServiceLogType: workOrder.serverTypeStr,
        status: '已交付',
        content: workOrderNameOf(workOrder),
        serviceLogId: String(workOrder.id),
      }),
      orderedMinutesAgo - deliveredMinutesAgo,
    ],
    [3, courtVideo(files), deliveredMinutesAgo - minutesAgo - 36], // leaves 36 minutes for the next two messages
    [3, '这是上次开庭的录像，麻烦律师看看还有没有上诉的空间', 1],
    [0, paymentCard(open), 35],
  ]
}

/**
 * The picture is contained in its own address, so shopTalk needs nothing from Files. Its goods
 * card and order card share it and show the same product.
 */
const contractSetPicture = svgAddress(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120"><rect width="120" height="120" fill="#e8f0fb"/><rect x="34" y="22" width="56" height="76" rx="4" fill="white" stroke="#8fb2e3" stroke-width="3"/><path d="M44 42h36M44 54h36M44 66h24" stroke="#8fb2e3" stroke-width="4"/><circle cx="78" cy="84" r="11" fill="#d9534f"/></svg>',
)

/** Speakers: a salesperson and a customer of the shop. */
export const shopTalk = (_files: Files, customer: Customer): ExampleMessage[] => [
  [1, '请问有没有现成的劳动合同模板可以买？'],
  [
    0,
    card({
      businessID: 'Mall_GoodsElem',
      goodsId: 101,
      goodsImg: contractSetPicture,
      goodsName: '企业用工合同模板套装',
      goodsDesc: '劳动合同、保密协议、竞业限制协议等12份，律师审定',
      goodsPrice: 19900,
    }),
    4,
  ],
  [0, card({ businessID: 'Mall_CouponElem', couponId: 301, couponName: '新客立减券', description: '满100元减20元，7天内有效' }), 1],
  [1, '买好了，什么时候可以下载？', 12],
  [
    1,
    card({
      businessID: 'Mall_OrderElem',
      orderSn: shopOrderOf(customer),
      goodsImg: contractSetPicture,
      goodsName: '企业用工合同模板套装',
      orderAmount: 17900,
    }),
    1,
  ],
  [0, '付款后马上就可以在订单里下载。', 3],
]

/** Speakers: two colleagues, one of whom looks after the customer's group. */
export const talkAboutGroup = ({ groupId, name }: { groupId: string; name: string }): ExampleMessage[] => [
  [0, card({ businessID: 'ChatPrivateGroupInfoElem', type: 0, groupId, groupName: name, groupAvatar: portrait(name, '#5B9A7A') })],
  [0, '这个客户想加一份保密协议，您看报价怎么给？', 1],
  [1, '会员里已经包含了，直接安排律师起草就行。', 6],
]

/**
 * Returns the content of a single message, not a whole chat like the functions above. The pictures
 * are stored while the card is being built, because its JSON text has to contain their addresses.
 */
export const consultationPictures = (files: Files) =>
  card({
    businessID: 'ConsultImgElem',
    title: '咨询图片',
    imgUrls: [
      addPaperPhoto(files, ['竞业限制协议', '期限：离职后12个月', '补偿金：每月3,000元']),
      addPaperPhoto(files, ['银行回单', '摘要：竞业补偿金', '金额：3,000.00元']),
    ],
  })
