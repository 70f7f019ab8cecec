/*
 * Builds the sales organisation from staff lists and fixed names. Regions come first, then the
 * managers assigned to them, then the dealers assigned to managers; war zones likewise precede
 * their departments. Variety comes from the index alone, without chance, and the links between the
 * results are references to shared objects.
 */
import { type People, personName } from '../people'
import { cyclicEntry } from '../shared/cyclicEntry'

export interface SalesRegion {
  regionId: number
  regionName: string
  channelDirector: string
}

/** Looks after some of a region's dealers. */
export interface ChannelManager {
  userId: number
  nickName: string
  region: SalesRegion
}

interface WarZone {
  warzoneId: number
  warzoneName: string
  warzoneStaffId: number
  warzoneStaffName: string
}

/** A seller of memberships: a dealer with a channel manager, or a partners' department in a war zone. */
export interface Seller {
  agentId: number
  agentName: string
  principal: { nickname: string }
  /** "1" partners, "2" a franchise, "3" by special contract. */
  agentTag: '1' | '2' | '3'
  status: 0 | 1
  location: string
  isTenant: boolean
  manager: ChannelManager | null
  warZone: WarZone | null
}
/**
 * Narrows `manager` to a value that is not null, so that reports can read a dealer's region
 * without a check.
 */
interface Dealer extends Seller {
  manager: ChannelManager
}
export interface SalesDepartment extends Seller {
  warZone: WarZone
}

/**
 * The order of the regions counts: `createSellers` derives ids from it and finds a region's cities
 * by position.
 */
const regionCities = {
  华东大区: ['上海市', '浙江省杭州市', '江苏省苏州市', '江苏省南京市', '浙江省宁波市'],
  华南大区: ['广东省深圳市', '广东省广州市', '福建省厦门市', '广东省佛山市', '广西南宁市'],
  华北大区: ['北京市', '天津市', '山东省济南市', '河北省保定市', '山东省青岛市'],
  华中大区: ['湖北省武汉市', '湖南省长沙市', '河南省郑州市', '江西省南昌市', '安徽省合肥市'],
  西南大区: ['四川省成都市', '重庆市', '云南省昆明市', '贵州省贵阳市', '四川省绵阳市'],
}
const warZoneNames = ['华东战区', '华南战区', '华北战区', '西部战区']
const departmentNames = ['一部', '二部', '三部', '四部', '五部', '六部']
const firmNames = ['正合', '明理', '诚达', '信义', '同舟', '安法', '恒信', '众成', '博远', '嘉言', '中联', '广益', '德润']
/**
 * With five regions this makes 15 managers. Together with the five directors, `createSellers`
 * needs at least 20 people in 渠道部, or it throws.
 */
const managersOfRegion = 3
const dealerCount = 64

/** Creates the sellers, which are the same at every start. */
export function createSellers({ team, company }: People) {
  const channelStaff = company.staffOf('渠道部')
  const leaders = company.staffOf('销售二部')
  const regions = Object.keys(regionCities).map(
    (regionName, index): SalesRegion => ({ regionId: 301 + index, regionName, channelDirector: channelStaff[index]!.nickname }),
  )
  const managers = Array.from({ length: regions.length * managersOfRegion }, (_, index): ChannelManager => {
    // The first entries of the staff are the regions' directors, so the managers start after them.
    const { userId, nickname } = channelStaff[regions.length + index]!
    // Regions are dealt out in turn, so managers 0, 5 and 10 share the first one.
    return { userId, nickName: nickname, region: cyclicEntry(regions, index) }
  })
  const dealers = Array.from({ length: dealerCount }, (_, index): Dealer => {
    const manager = cyclicEntry(managers, index)
    // The city moves on by one after each round through the regions. Dealer 7 has manager 7 in
    // 华北大区, and 7 / 5 rounded down is 1, which gives 天津市.
    const location = cyclicEntry(Object.values(regionCities)[regions.indexOf(manager.region)]!, Math.floor(index / regions.length))
    // The name takes the two characters before the final 市, so 浙江省杭州市 yields 杭州. This needs
    // locations that end in a city of two characters and 市.
    return {
      agentId: 7001 + index,
      agentName: `${location.slice(-3, -1)}${cyclicEntry(firmNames, index)}法律咨询`,
      principal: index === 0 ? team.agent : { nickname: personName('dealer', index) },
      agentTag: index % 7 === 3 ? '3' : '2',
      status: index % 11 === 10 ? 0 : 1,
      location,
      isTenant: index % 9 === 4,
      manager,
      warZone: null,
    }
  })
  const warZones = warZoneNames.map((warzoneName, index): WarZone => {
    // The team's director leads the first war zone, and the first three leaders take the others.
    const leader = index === 0 ? team.director : leaders[index - 1]!
    return {
      warzoneId: 401 + index,
      warzoneName,
      warzoneStaffId: Number(leader.userId),
      // A getter reads the nickname at each access, so a later change to the leader shows up here
      // too.
      get warzoneStaffName() {
        return leader.nickname
      },
    }
  })
  const departments = warZones.flatMap((warZone, zone) =>
    departmentNames.map((name, departmentIndex): SalesDepartment => {
      // Numbers the departments across war zones. Department 3 of zone 2 gets 2 * 6 + 3 = 15,
      // hence the id 8016 and the principal at position 4 + 15 = 19 of the leaders.
      const index = zone * departmentNames.length + departmentIndex
      return {
        agentId: 8001 + index,
        agentName: warZone.warzoneName.slice(0, 2) + name,
        principal: leaders[warZones.length + index]!,
        agentTag: index % 8 === 5 ? '2' : '1',
        status: 1,
        location: cyclicEntry(Object.values(regionCities)[zone]!, departmentIndex),
        isTenant: index % 10 === 7,
        manager: null,
        warZone,
      }
    }),
  )
  return { regions, managers, dealers, warZones, departments }
}
