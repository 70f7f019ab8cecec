import { type People, personName } from '../people'

/** A department or a person, as the address book writes them. */
export interface Entry {
  isOrg: boolean
  orgId?: number
  orgName?: string
  userId?: number
  userImNo?: string
  nickName?: string
  phonenumber?: string
  avatar?: string
  children?: Entry[]
}

const size = 3000
const regions = {
  华东战区: ['上海', '杭州', '苏州', '南京', '宁波', '合肥'],
  华南战区: ['深圳', '广州', '东莞', '厦门', '福州'],
  华北战区: ['北京', '天津', '济南', '青岛', '石家庄'],
  西南战区: ['成都', '重庆', '昆明', '贵阳'],
}
const branchTeams = ['销售一部', '销售二部', '渠道部', '客户服务部', '法务支持组']
const headOffice = {
  法务中心: ['律师一组', '律师二组', '律师三组', '合同审核组', '调解组'],
  客户服务中心: ['在线客服组', '电话回访组', '投诉处理组'],
  产品技术中心: ['产品部', '研发部', '测试部', '数据部'],
  职能中心: ['人力资源部', '财务部', '行政部', '培训部'],
}

const middles = '子雨浩嘉欣思文宇佳晓俊梓'
const ends = '豪涵琪轩宁远悦鹏辰颖彤诚博'
const nameOf = (index: number) => personName(index)[0]! + middles[index % 12]! + ends[Math.floor(index / 12) % 13]!

let nextOrgId = 100
const department = (orgName: string, children: Entry[]): Entry => ({ isOrg: true, orgId: nextOrgId++, orgName, children })
const teams = (names: string[]) => names.map((name) => department(name, []))

/** The address book of the whole company: whoever can log in works in one of its departments, their customers stand below. */
export function createOrganisation({ users, customers }: People): Entry[] {
  nextOrgId = 100
  const person = (userId: number, userImNo: string, nickName: string, phonenumber: string, avatar?: string): Entry => ({
    isOrg: false,
    userId,
    userImNo,
    nickName,
    phonenumber,
    avatar,
  })
  const [seller, agent, director, lawyer, clerk] = users.map((user) =>
    person(Number(user.userId), user.imUserId, user.nickname, user.mobile, user.avatar),
  )
  const offices = Object.entries(headOffice).map(([name, names]) => department(name, teams(names)))
  const branches = Object.entries(regions).map(([name, cities]) =>
    department(
      name,
      cities.map((city) => department(`${city}分公司`, teams(branchTeams))),
    ),
  )
  const contacts = customers.map(({ id, imUserId, name, mobile, avatar }) => person(id, imUserId, name, mobile, avatar))
  const organisation = [
    department('总经办', [director!]),
    ...offices,
    ...branches,
    department('外部联系人', contacts),
    department('筹建中的海外事业部', []),
  ]

  const lowest = [...offices, ...branches.flatMap(({ children }) => children!)].flatMap(({ children }) => children!)
  const teamNamed = (name: string) => lowest.find(({ orgName }) => orgName === name)!.children!
  teamNamed('销售一部').push(seller!)
  teamNamed('渠道部').push(agent!)
  teamNamed('律师一组').push(lawyer!)
  teamNamed('在线客服组').push(clerk!)
  for (let index = users.length + customers.length; index < size; index++) {
    const userId = 20000 + index
    const mobile = `137${String(10000000 + index * 6007).slice(0, 8)}`
    lowest[index % lowest.length]!.children!.push(person(userId, `e${userId}`, nameOf(index), mobile))
  }
  // A lawyer who supports a second team stands in both.
  teamNamed('合同审核组').push(lawyer!)
  return organisation
}

/** Everybody in it, once. */
export function peopleIn(entries: Entry[]): Entry[] {
  const found = new Map<number, Entry>()
  const look = (entry: Entry) => {
    if (!entry.isOrg) found.set(entry.userId!, entry)
    entry.children?.forEach(look)
  }
  entries.forEach(look)
  return [...found.values()]
}
