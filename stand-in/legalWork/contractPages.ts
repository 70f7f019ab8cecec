/*
 * Lists the contracts a customer has signed and draws their pages as SVG when they are asked for.
 * Both halves share `contracts` and `folder`: `signedContracts` builds file addresses from an
 * array index and a page number, and the route in `contractPages` reads the same two numbers back.
 * Reordering `contracts` therefore changes what an address that was already handed out shows.
 */
import { Hono } from 'hono'
import { svgFile } from '../shared/drawings'
import { sendFile } from '../shared/sendFile'
import type { Area, World } from '../World'

const folder = '/stand-in-files/contracts'

const contracts = [
  { name: '法律服务合同', pages: 9 },
  { name: '委托代理协议', pages: 4 },
  { name: '', pages: 1 },
  { name: '债权转让与委托催收三方补充协议', pages: 46 },
]

const clauses = [
  '甲方委托乙方提供法律服务，乙方接受委托。',
  '乙方应当勤勉尽责，依法维护甲方的合法权益。',
  '甲方应当如实陈述案情，并提供相关证据材料。',
  '双方对履行合同中知悉的商业秘密负有保密义务。',
  '服务费用于签约当日一次付清，付款后合同生效。',
  '因履行本合同发生的争议，由双方协商解决。',
]

/** Returns the contracts that a customer has signed, with a scanned image of each page. */
export const signedContracts = ({ sites }: World, customerId: number, createTime: string) =>
  contracts.map(({ name, pages }, index) => ({
    grouping: name || null,
    groupId: index + 1,
    createTime,
    isUnread: false,
    files: Array.from({ length: pages }, (_, page) => ({
      id: customerId * 1000 + index * 100 + page,
      groupingName: name,
      originalName: `${name}_${page + 1}.svg`,
      resources: `${sites.files}${folder}/${index}/${page + 1}.svg`,
    })),
  }))

function drawPage(title: string, page: number, pages: number) {
  const lines = Array.from({ length: 9 }, (_, line) => {
    const clause = clauses[(page + line) % clauses.length]
    return `<text x="56" y="${210 + line * 62}" font-size="20">${(page - 1) * 9 + line + 1}. ${clause}</text>`
  })
  const seal =
    page === pages
      ? '<g fill="none" stroke="#c22" opacity=".75"><circle cx="450" cy="730" r="64" stroke-width="5"/><path d="m450 700 9 21 22 2-17 15 6 22-20-12-20 12 6-22-17-15 22-2z" fill="#c22"/></g>'
      : ''
  return `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="848"><path fill="#fdfcf8" d="M0 0h600v848H0z"/><g fill="#2b2b2b" font-family="serif"><text x="300" y="120" font-size="34" text-anchor="middle" font-weight="bold">${title}</text>${lines.join('')}<text x="300" y="815" font-size="18" text-anchor="middle">${page} / ${pages}</text></g>${seal}</svg>`
}

export const contractPages: Area = () =>
  new Hono().get(`${folder}/:contract/:page{\\d+\\.svg}`, (context) => {
    // An index outside the list, or one that is no number, finds no contract and ends in the 404
    // below.
    const contract = contracts[Number(context.req.param('contract'))]
    // `parseInt` stops at the dot, so "3.svg" gives 3.
    const page = Number.parseInt(context.req.param('page'), 10)
    if (!contract || page > contract.pages) return context.notFound()
    return sendFile(context, svgFile(drawPage(contract.name || '合同附件', page, contract.pages)))
  })
