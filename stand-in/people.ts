import { type CustomerFacts, customerFacts } from './customers/facts'
import { portrait } from './shared/drawings'
import { type UserDetails, userDetails } from './shared/userDetails'
import { boardPermissions } from './statistics/permissions'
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
  /** In a service group a customer is looked after; once their service has ended, the group has expired. */
  kind: 'consultation' | 'internal' | 'service' | 'expired'
  /** Chat accounts; the first is the owner. */
  memberIds: string[]
  /** They lead it with the owner. */
  adminIds?: string[]
  /** Only those who lead it may speak there. */
  isAllMuted?: boolean
  mutedIds?: string[]
  /** They have asked to be let in. */
  applicantIds?: string[]
  /** Seen by service staff alone. */
  remark?: string
}

const password = 'quillory123'

const everyTab = ['sale_workbench', 'bill_lading', 'data_board', 'winners_list', 'group_chat', 'private_chat']

const userRows: [name: string, roleName: string, roles: string[], userType: string, permissions: string[]][] = [
  [
    '陈雨晴',
    '销售',
    ['sale'],
    '1',
    [
      'sale_workbench',
      'bill_lading',
      'group_chat',
      'private_chat',
      'intention_sea',
      'client_clue',
      'classroom',
      'resource_library',
      'marketing_template',
      'mall',
      'lawyerHandover',
    ],
  ],
  [
    '周志强',
    '代理商',
    ['agent_2'],
    '1',
    [
      'sale_workbench',
      'bill_lading',
      'merchants_board',
      'winners_list',
      'group_chat',
      'private_chat',
      'client_clue',
      'lawyer_market',
      'mall',
      'agent_evidence',
      'lawyerHandover',
    ],
  ],
  [
    '林建国',
    '总监',
    ['secretary', 'admin'],
    '1',
    [
      ...everyTab,
      'merchants_board',
      'evidence',
      'agent_evidence',
      'lawyerHandover',
      ...everyEntry,
      ...Object.values(boardPermissions).flat(),
    ],
  ],
  [
    '苏文清',
    '律师',
    ['legal_1'],
    '2',
    ['data_board', ...boardPermissions.legal, 'sale_workbench', 'group_chat', 'private_chat', 'lawyer_market', 'classroom', 'evidence'],
  ],
  [
    '何晓敏',
    '客服',
    ['mediator_1'],
    '1',
    ['data_board', ...boardPermissions.mediation, 'group_chat', 'private_chat', 'create_group', 'mall'],
  ],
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
  const serviceGroups = customers
    .filter(({ ownerId }) => ownerId !== null)
    .slice(2, 20)
    .map((customer, index): Group => {
      const owner = users.find(({ userId }) => userId === customer.ownerId)!
      return {
        groupId: `g${3001 + index}`,
        name: `${customer.company}服务群`,
        kind: index % 6 >= 4 ? 'expired' : 'service',
        memberIds: [account(4), owner.imUserId, account(3), customer.imUserId],
      }
    })
  const groups: Group[] = [
    {
      groupId: 'g2001',
      name: `${customers[0]!.company}法律咨询群`,
      kind: 'consultation',
      memberIds: [account(4), account(0), account(3), customers[0]!.imUserId],
      adminIds: [account(3)],
      applicantIds: customers.slice(6, 7).map(({ imUserId }) => imUserId),
    },
    {
      groupId: 'g2002',
      name: `${customers[1]!.company}法律咨询群`,
      kind: 'consultation',
      memberIds: [account(4), account(1), account(3), customers[1]!.imUserId],
    },
    {
      groupId: 'g2003',
      name: '华东战区工作群',
      kind: 'internal',
      memberIds: [account(2), account(0), account(1), account(3), account(4)],
      adminIds: [account(4)],
    },
    ...serviceGroups,
    {
      groupId: 'g2004',
      name: '合同审核协作群',
      kind: 'internal',
      memberIds: [account(3), account(2), account(4)],
      adminIds: [account(2)],
      mutedIds: [account(4)],
      applicantIds: [account(0), account(1)],
    },
    {
      groupId: 'g2005',
      name: '制度与通知',
      kind: 'internal',
      memberIds: [account(4), account(0), account(1), account(2), account(3)],
      isAllMuted: true,
    },
  ]
  return { users, customers, groups }
}

export type People = ReturnType<typeof createPeople>
