import { type CustomerFacts, customerFacts } from './customers/facts'
import { portrait } from './drawings'
import { boardPermissions } from './statistics/permissions'
import { type UserDetails, userDetails } from './userDetails'
import { everyEntry } from './workbench/permissions'

/** Those who log in, and whom they look after. All areas refer to them by id. */
export interface User extends UserDetails {
  userId: string
  /** Account in the chat service. */
  imUserId: string
  nickname: string
  mobile: string
  password: string
  roleName: string
  /** Role codes, as the app's permission checks read them. */
  roles: string[]
  /** "2" marks a lawyer. */
  userType: string
  /** Keys of the bottom tabs and entries that the user may see. */
  permissions: string[]
  avatar: string
}

/** What the app is told about a user. */
export const factsOf = ({ password: _, permissions: __, ...facts }: User) => facts

export interface Customer extends CustomerFacts {
  id: number
  imUserId: string
  name: string
  mobile: string
  avatar: string
  company: string
  province: string
  city: string
  /** Who looks after the customer; nobody while the customer is in the public pool. */
  ownerId: string | null
}

export interface Group {
  groupId: string
  name: string
  kind: 'consultation' | 'internal'
  /** Chat accounts; the first is the owner. */
  memberIds: string[]
}

const password = 'quillory123'

const everyTab = ['sale_workbench', 'bill_lading', 'data_board', 'winners_list', 'group_chat', 'private_chat']

const userRows: [name: string, roleName: string, roles: string[], userType: string, permissions: string[]][] = [
  [
    '陈雨晴',
    '销售',
    ['sale'],
    '1',
    ['sale_workbench', 'group_chat', 'private_chat', 'intention_sea', 'client_clue', 'classroom', 'resource_library', 'mall'],
  ],
  [
    '周志强',
    '代理商',
    ['agent_2'],
    '1',
    [
      'sale_workbench',
      'bill_lading',
      'winners_list',
      'group_chat',
      'private_chat',
      'client_clue',
      'lawyer_market',
      'mall',
      'agent_evidence',
    ],
  ],
  [
    '林建国',
    '总监',
    ['secretary', 'admin'],
    '1',
    [...everyTab, 'merchants_board', 'evidence', 'agent_evidence', ...everyEntry, ...Object.values(boardPermissions).flat()],
  ],
  [
    '苏文清',
    '律师',
    ['legal_1'],
    '2',
    ['data_board', ...boardPermissions.legal, 'sale_workbench', 'group_chat', 'private_chat', 'lawyer_market', 'classroom', 'evidence'],
  ],
  ['何晓敏', '客服', ['mediator_1'], '1', ['data_board', ...boardPermissions.mediation, 'group_chat', 'private_chat']],
]

const surnames = '王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗'
const givenNames = [
  '伟',
  '芳',
  '娜',
  '敏',
  '静',
  '丽',
  '强',
  '磊',
  '军',
  '洋',
  '勇',
  '艳',
  '杰',
  '娟',
  '涛',
  '明',
  '超',
  '秀兰',
  '霞',
  '平',
  '建华',
  '桂英',
  '志远',
]
/** The name of one more person; the customers have the first of them. */
export const personName = (index: number) => surnames[index % surnames.length]! + givenNames[(index * 7) % givenNames.length]

const cities = [
  ['上海市', '上海市'],
  ['浙江省', '杭州市'],
  ['江苏省', '苏州市'],
  ['广东省', '深圳市'],
  ['四川省', '成都市'],
] as const
const trades = ['商贸', '科技', '建筑', '物流', '餐饮', '服饰']

const colours = ['#4C7DD9', '#D98A4C', '#5B9A7A', '#8C6BC9', '#C75F7C']

/** The same people at every start, fresh for each back end. */
export function createPeople(customerCount = 120) {
  const users = userRows.map(
    ([nickname, roleName, roles, userType, permissions], index): User => ({
      userId: String(1001 + index),
      imUserId: `u${1001 + index}`,
      nickname,
      mobile: `1380000000${index + 1}`,
      password,
      roleName,
      roles,
      userType,
      permissions,
      avatar: portrait(nickname, colours[index]!),
      ...userDetails(index),
    }),
  )
  const customers = Array.from({ length: customerCount }, (_, index): Customer => {
    const surname = surnames[index % surnames.length]!
    const name = personName(index)
    const [province, city] = cities[index % cities.length]!
    const ownerId = index % 6 === 5 ? null : users[index % 3]!.userId
    return {
      id: 5001 + index,
      imUserId: `c${5001 + index}`,
      name,
      mobile: `139${String(10000000 + index * 7919).slice(0, 8)}`,
      avatar: portrait(name, '#7A8BA6'),
      company: `${city.slice(0, -1)}${surname}氏${trades[index % trades.length]}有限公司`,
      province,
      city,
      ownerId,
      ...customerFacts(index, ownerId === null),
    }
  })
  const account = (index: number) => users[index]!.imUserId
  const groups: Group[] = [
    {
      groupId: 'g2001',
      name: `${customers[0]!.company}法律咨询群`,
      kind: 'consultation',
      memberIds: [account(4), account(0), account(3), customers[0]!.imUserId],
    },
    {
      groupId: 'g2002',
      name: `${customers[1]!.company}法律咨询群`,
      kind: 'consultation',
      memberIds: [account(4), account(1), account(3), customers[1]!.imUserId],
    },
    { groupId: 'g2003', name: '华东战区工作群', kind: 'internal', memberIds: [account(2), account(0), account(1), account(3), account(4)] },
  ]
  return { users, customers, groups }
}

export type People = ReturnType<typeof createPeople>
