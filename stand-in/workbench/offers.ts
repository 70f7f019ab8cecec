import { svgAddress } from '../drawings'

function cover(words: string, colour: string) {
  return svgAddress(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 260 160"><rect width="260" height="160" fill="${colour}"/><circle cx="230" cy="20" r="80" fill="white" opacity=".12"/><circle cx="20" cy="160" r="60" fill="white" opacity=".08"/><text x="20" y="92" font-size="32" font-weight="bold" fill="white" font-family="sans-serif">${words}</text></svg>`,
  )
}

function box(words: string, colour: string) {
  return svgAddress(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200"><path d="M100 24 172 60v84l-72 36-72-36V60z" fill="${colour}"/><path d="m28 60 72 36 72-36-72-36z" fill="white" opacity=".35"/><path d="M100 96v84l72-36V60z" opacity=".12"/><text x="64" y="130" font-size="22" fill="white" text-anchor="middle" font-family="sans-serif" transform="matrix(1 .5 0 1 0 -32)">${words}</text></svg>`,
  )
}

const courseRows: [name: string, words: string, colour: string][] = [
  ['十分钟讲清常年法律顾问的价值', '法律顾问', '#0151ca'],
  ['首次电话怎么打：从问候到约见', '电话沟通', '#17806d'],
  ['劳动仲裁案件的咨询要点', '劳动仲裁', '#8a5a2b'],
  ['客户说“再考虑考虑”时怎么办', '异议处理', '#6a4fb3'],
  ['合同审核服务的交付流程', '合同审核', '#b0465f'],
]
export const latestCourses = courseRows.map(([name, words, colour], index) => ({
  id: 601 + index,
  categoryId: 1 + (index % 2),
  name,
  cover: cover(words, colour),
}))

const goodsRows: [name: string, words: string, colour: string, price: number][] = [
  ['合同范本大全（企业版）', '合同', '#2f6fdb', 128],
  ['民法典实用手册', '法典', '#c2553c', 68],
  ['品牌定制商务笔记本', '笔记', '#2c8a6b', 39],
  ['办公礼品套装', '礼品', '#8657c5', 199],
]
export const hotGoods = goodsRows.map(([name, words, colour, price], index) => ({
  id: 701 + index,
  name,
  pic: box(words, colour),
  price,
  isHot: true,
  isOnSale: true,
  stock: 100,
}))
