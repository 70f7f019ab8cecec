import { portrait } from '../shared/drawings'
import { boardPermissions } from '../statistics/permissions'
import { allPermissionKeys } from '../workbench/permissions'

/** A user who can log in. */
export interface User {
  userId: string
  /** Id of the account in the chat service. */
  imUserId: string
  suid: number
  nickname: string
  mobile: string
  password: string
  avatar: string
  createTime: string
  roleName: string
  /** Role codes for the app's permission checks. */
  roles: string[]
  /** "2" marks a lawyer. */
  userType: string
  /** Keys of the bottom tabs and entries that the user may see. */
  permissions: string[]
  /** Whether the user may log in by text message. */
  enableLogin: boolean
  /** Works in investment promotion. */
  isMerchants: boolean
  /** Belongs to a tenant of the company, and can't choose the type of sellers in the statistics. */
  isTenant: boolean
  /** The personnel reports require this and `showReport`. */
  isbillLading: boolean
  showReport: boolean
  /** Whether the user's identity is verified. */
  isRealname: boolean
  /** Verification: "0" none, "1" under review, "2" passed. `autherizedUserType` is "1" for a person, "2" for a lawyer. */
  autherizedStatus: string
  autherizedUserType: string
  /** Balance of the wallet, in yuan. */
  usableMoney: number
}

/** Returns the user's details for the app. */
export const userDetailsOf = ({ password: _, permissions: __, ...facts }: User) => facts

const defaults = {
  password: 'quillory123',
  userType: '1',
  enableLogin: true,
  isMerchants: false,
  isTenant: false,
  isbillLading: false,
  showReport: false,
  isRealname: true,
  autherizedStatus: '2',
  autherizedUserType: '1',
  usableMoney: 0,
}

const chatPermissions = ['group_chat', 'private_chat']
const sellingPermissions = ['sale_workbench', 'bill_lading', ...chatPermissions, 'lawyerHandover']

/** Creates the users, by role. They are the same at every start. */
export function createTeam() {
  let userNumber = 0
  const createUser = (colour: string, details: Pick<User, 'nickname' | 'roleName' | 'roles' | 'permissions'> & Partial<User>): User => {
    userNumber++
    return {
      ...defaults,
      userId: String(1000 + userNumber),
      imUserId: `u${1000 + userNumber}`,
      suid: 9000 + userNumber,
      mobile: `1380000000${userNumber}`,
      createTime: `2024-0${userNumber + 2}-18 09:30:00`,
      avatar: portrait(details.nickname, colour),
      ...details,
    }
  }
  return {
    seller: createUser('#4C7DD9', {
      nickname: '陈雨晴',
      roleName: '销售',
      roles: ['sale'],
      permissions: [...sellingPermissions, 'intention_sea', 'client_clue', 'classroom', 'resource_library', 'marketing_template', 'mall'],
    }),
    agent: createUser('#D98A4C', {
      nickname: '周志强',
      roleName: '代理商',
      roles: ['agent_2'],
      isMerchants: true,
      isbillLading: true,
      isRealname: false,
      autherizedStatus: '0',
      permissions: [...sellingPermissions, 'merchants_board', 'winners_list', 'client_clue', 'lawyer_market', 'mall', 'agent_evidence'],
    }),
    director: createUser('#5B9A7A', {
      nickname: '林建国',
      roleName: '总监',
      roles: ['secretary', 'admin'],
      isbillLading: true,
      showReport: true,
      permissions: [
        ...sellingPermissions,
        ...['data_board', 'winners_list', 'merchants_board', 'create_group', 'evidence', 'agent_evidence'],
        ...allPermissionKeys,
        ...Object.values(boardPermissions).flat(),
      ],
    }),
    lawyer: createUser('#8C6BC9', {
      nickname: '苏文清',
      roleName: '律师',
      roles: ['legal_1'],
      userType: '2',
      autherizedUserType: '2',
      permissions: [
        'data_board',
        ...boardPermissions.legal,
        'sale_workbench',
        ...chatPermissions,
        'lawyer_market',
        'classroom',
        'evidence',
      ],
    }),
    clerk: createUser('#C75F7C', {
      nickname: '何晓敏',
      roleName: '客服',
      roles: ['mediator_1'],
      permissions: ['data_board', ...boardPermissions.mediation, ...chatPermissions, 'create_group', 'mall'],
    }),
  }
}

export type Team = ReturnType<typeof createTeam>

/** Ranks, the lowest first. Users who don't sell have none. */
const ranks = ['sale', 'agent_2', 'secretary']
const rankOf = ({ roles }: User) => ranks.findIndex((role) => roles.includes(role))
export const isSubordinateOf = (user: User, superior: User) => rankOf(user) >= 0 && rankOf(user) < rankOf(superior)
