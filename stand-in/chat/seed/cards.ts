import { type Content, ElemType } from '../../../app/platform/chat/protocol'
import { paperPhoto, portrait, svgAddress } from '../../shared/drawings'
import { exampleFiles } from '../../storage/exampleFiles'
import type { Files } from '../Files'
import type { Line } from './Line'

export const card = (data: object): Content => ({ elemType: ElemType.custom, customElem: { data: JSON.stringify(data) } })

const sheet = (files: Files, lines: string[]) => files.add(paperPhoto(lines), '照片.svg').url

/** Payment orders that groups were sent, by number; whether each is paid. */
export const payOrders = new Map([
  ['GP202605180031', true],
  ['GP202606020017', false],
])
const [paidOrder, openOrder] = [...payOrders.keys()]

const contractPages = [
  ['法律服务合同', '甲方：委托人', '乙方：服务平台'],
  ['服务内容', '合同审核、律师函', '常年法律咨询'],
  ['服务期限与费用', '一年，3,980元', '签约时一次付清'],
  ['争议解决', '协商不成的，向甲方', '所在地法院起诉'],
  ['签署页', '甲方（盖章）', '乙方（盖章）'],
]

/** Longer than the chat service takes; this back end keeps only the beginning of it. */
function courtVideo(files: Files): Content {
  const { uuid, url } = files.add(exampleFiles['examples/平台介绍.mp4']!(), '庭审录像（第一次开庭）.mp4')
  const fileElem = { path: '', fileName: '庭审录像（第一次开庭）.mp4', fileSize: 268_900_000, UUID: uuid, url, localUrl: '' }
  return { elemType: ElemType.file, fileElem }
}

/** From the contract to the delivered work: customer service, a salesperson, a lawyer and the customer. */
export const serviceWithCards = (files: Files): Line[] => [
  [0, '欢迎入群！合同已经发出，请核对后确认。'],
  [3, card({ businessID: 'ContractElem', status: '0', datumUrl: contractPages.map((lines) => sheet(files, lines)) }), 25],
  [1, '收到，合同没问题。麻烦客服发一下付款单', 3],
  [0, card({ msgBizType: 4, discountPrice: '3980', orderSn: paidOrder }), 2],
  [
    0,
    card({
      businessID: 'ChatGroupPayElem',
      orderSn: paidOrder,
      status: '1',
      money: '3980.00',
      content: '年度法律顾问服务',
      desc: '群支付订单',
    }),
    1,
  ],
  [0, card({ msgBizType: 7, paidAmount: '3980.00' }), 18],
  [0, card({ businessID: 'PayElem', money: '3980.00', info: '年度法律顾问服务', payType: '微信支付' }), 1],
  [3, '已经付好了。先帮我们起草一份供货合同吧', 2],
  [2, '好的，两个工作日内交付。', 4],
  [
    2,
    card({
      businessID: 'ServiceLogFinishElem',
      ServiceLogType: '合同代写',
      status: '已交付',
      content: '合同代写.pdf、批注说明.txt',
      serviceLogId: '3003',
    }),
    1500,
  ],
  [3, courtVideo(files), 40],
  [3, '这是上次开庭的录像，麻烦律师看看还有没有上诉的空间', 1],
  [
    0,
    card({
      businessID: 'ChatGroupPayElem',
      orderSn: openOrder,
      status: '1',
      money: '1200.00',
      content: '二审代理前期评估',
      desc: '群支付订单',
    }),
    35,
  ],
]

const contractSet = svgAddress(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120"><rect width="120" height="120" fill="#e8f0fb"/><rect x="34" y="22" width="56" height="76" rx="4" fill="white" stroke="#8fb2e3" stroke-width="3"/><path d="M44 42h36M44 54h36M44 66h24" stroke="#8fb2e3" stroke-width="4"/><circle cx="78" cy="84" r="11" fill="#d9534f"/></svg>',
)

/** A salesperson and a customer of the shop. */
export const shopTalk = (): Line[] => [
  [1, '请问有没有现成的劳动合同模板可以买？'],
  [
    0,
    card({
      businessID: 'Mall_GoodsElem',
      goodsId: 101,
      goodsImg: contractSet,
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
      orderSn: 'SC2026060200093817',
      goodsImg: contractSet,
      goodsName: '企业用工合同模板套装',
      orderAmount: 17900,
    }),
    1,
  ],
  [0, '付款后马上就可以在订单里下载。', 3],
]

/** Two colleagues about a customer whose group one of them looks after. */
export const aboutGroup = ({ groupId, name }: { groupId: string; name: string }): Line[] => [
  [0, card({ businessID: 'ChatPrivateGroupInfoElem', type: 0, groupId, groupName: name, groupAvatar: portrait(name, '#5B9A7A') })],
  [0, '这个客户想加一份保密协议，您看报价怎么给？', 1],
  [1, '会员里已经包含了，直接安排律师起草就行。', 6],
]

export const consultationPictures = (files: Files) =>
  card({
    businessID: 'ConsultImgElem',
    title: '咨询图片',
    imgUrls: [
      sheet(files, ['竞业限制协议', '期限：离职后12个月', '补偿金：每月3,000元']),
      sheet(files, ['银行回单', '摘要：竞业补偿金', '金额：3,000.00元']),
    ],
  })
