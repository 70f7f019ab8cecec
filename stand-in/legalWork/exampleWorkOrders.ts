import { currentMembership, type Group, type People } from '../people'
import { divisionOf } from '../selling/packages'
import { hoursAgo } from '../shared/times'

export interface WorkOrder {
  id: number
  groupId: string
  serverType: string
  serverTypeStr: string
  /** "1" in production, "2" delivered. */
  status: '1' | '2'
  createTime: string
  predictFinishTime: string
  finishTime: string | null
  fileList: { originalName: string; resources: string }[]
}

const promisedWithinHours = 48
const legalAdvice = 1

const services = ['合同审核', '律师函', '合同代写', '法律意见书', '债务催收方案']

/** The first two files have the same name, so the app has to rename one of them when it downloads both. */
const filesFor = (service: string) => [
  [`${service}.pdf`, 'examples/法律服务合同.pdf'],
  [`${service}.pdf`, 'examples/法律服务合同.pdf?version=2'],
  ['批注说明.txt', 'examples/法律服务合同.txt'],
  ['律师讲解.mp4', 'examples/平台介绍.mp4'],
]

export const workOrderNameOf = ({ fileList }: WorkOrder) => fileList.map(({ originalName }) => originalName).join('、')

/** Only groups of customers who have bought legal advice have work orders. */
export const hasWorkOrders = ({ customerOf }: People, group: Group) =>
  group.kind === 'service' && divisionOf(currentMembership(customerOf(group)!)!) === legalAdvice

/** Maximum numbers of work orders in most groups, and in the first one. */
const [usualCount, firstGroupCount] = [4, 36]

export function createExampleWorkOrders(people: People): WorkOrder[] {
  const servedGroups = people.groups.filter((group) => hasWorkOrders(people, group))
  return servedGroups.flatMap((group, groupIndex) => {
    const { createTime: memberSince } = currentMembership(people.customerOf(group)!)!
    return Array.from({ length: groupIndex ? usualCount : firstGroupCount }, (_, index): WorkOrder => {
      const ageHours = 5 + (groupIndex % 3) * 8 + index * 31
      const isDelivered = index > 1
      const service = services[index % services.length]!
      const files = filesFor(service).slice(0, 1 + ((index + 1) % 4))
      return {
        id: 3001 + groupIndex * 100 + index,
        groupId: group.groupId,
        serverType: String(1 + (index % services.length)),
        serverTypeStr: service,
        status: isDelivered ? '2' : '1',
        createTime: hoursAgo(ageHours),
        predictFinishTime: hoursAgo(ageHours - promisedWithinHours),
        finishTime: isDelivered ? hoursAgo(ageHours - 4) : null,
        fileList: isDelivered ? files.map(([originalName, resources]) => ({ originalName: originalName!, resources: resources! })) : [],
      }
    }).filter(({ createTime }) => createTime > memberSince)
  })
}
