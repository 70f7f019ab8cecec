import dayjs from 'dayjs'
import { Hono } from 'hono'
import { groupPicture } from '../chat/seed/accounts'
import type { Group } from '../people'
import { answer, bodyOf, pageOf, pageWithCounts, refuse, userOf } from '../shared/answers'
import { hoursAgo } from '../shared/times'
import { fileAddress } from '../storage'
import type { Area, World } from '../World'

interface WorkOrder {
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
const soonMs = 12 * 3_600_000

const services = ['合同审核', '律师函', '合同代写', '法律意见书', '债务催收方案']

/** The first two are called the same. */
const deliveredBy = (service: string) => [
  [`${service}.pdf`, 'examples/法律服务合同.pdf'],
  [`${service}.pdf`, 'examples/法律服务合同.pdf?version=2'],
  ['批注说明.txt', 'examples/法律服务合同.txt'],
  ['律师讲解.mp4', 'examples/平台介绍.mp4'],
]

function createWorkOrders(world: World): WorkOrder[] {
  const [long, short] = world.people.groups.filter(({ kind }) => kind === 'consultation')
  const served = world.people.groups.filter(({ kind }) => kind === 'service')
  const ofGroup = (groupId: string, count: number, firstId: number, newestHours = 5) =>
    Array.from({ length: count }, (_, index): WorkOrder => {
      const hours = newestHours + index * 31
      const isDelivered = index > 1
      const service = services[index % services.length]!
      const files = deliveredBy(service).slice(0, 1 + ((index + 1) % 4))
      return {
        id: firstId + index,
        groupId,
        serverType: String(1 + (index % services.length)),
        serverTypeStr: service,
        status: isDelivered ? '2' : '1',
        createTime: hoursAgo(hours),
        predictFinishTime: hoursAgo(hours - promisedWithinHours),
        finishTime: isDelivered ? hoursAgo(hours - 4) : null,
        fileList: isDelivered ? files.map(([name, key]) => ({ originalName: name!, resources: fileAddress(world, key!) })) : [],
      }
    })
  return [
    ...ofGroup(long!.groupId, 36, 3001),
    ...ofGroup(short!.groupId, 3, 3101),
    ...served.flatMap(({ groupId }, index) => ofGroup(groupId, 4, 3201 + index * 10, 5 + (index % 3) * 8)),
  ]
}

const nameOf = ({ fileList }: WorkOrder) => fileList.map(({ originalName }) => originalName).join('、')
const statusStr = ({ status }: WorkOrder) => (status === '1' ? '制作中' : '已交付')

/** How many of a group's are late, and how many soon will be. */
function latenessOf(group: Group, all: WorkOrder[]) {
  const left = all
    .filter(({ groupId, status }) => groupId === group.groupId && status === '1')
    .map(({ predictFinishTime }) => dayjs(predictFinishTime).diff())
  return {
    timeoutSoonCount: left.filter((ms) => ms > 0 && ms < soonMs).length,
    timeoutCount: left.filter((ms) => ms <= 0).length,
  }
}

/** The pieces of work that a group has ordered. */
export const workOrders: Area = (world) => {
  const all = createWorkOrders(world)
  const workOrderWith = (id: unknown) => all.find((workOrder) => String(workOrder.id) === String(id))

  return new Hono()
    .post('/appapi/serviceLog/list', async (context) => {
      const query = await bodyOf(context)
      if (!query.groupId) return refuse(context, '群聊不存在')
      const found = all.filter(
        (workOrder) =>
          workOrder.groupId === query.groupId &&
          (query.status == null || workOrder.status === String(query.status)) &&
          nameOf(workOrder).includes(query.searchKey ?? ''),
      )
      return answer(
        context,
        pageWithCounts(found, query, (workOrder) => {
          const { fileList: _, groupId: __, finishTime: ___, ...row } = workOrder
          return { ...row, fileName: nameOf(workOrder) || null, statusStr: statusStr(workOrder) }
        }),
      )
    })
    .get('/appapi/serviceLog/serviceMindLogList', (context) => {
      const { imUserId } = userOf(world, context)
      const reminders = world.people.groups
        .filter(({ memberIds }) => memberIds.includes(imUserId))
        .map((group, index) => ({
          id: 8001 + index,
          gid: 2001 + index,
          groupId: group.groupId,
          groupName: group.name,
          avatar: groupPicture(group.name, group.kind),
          isExpired: false,
          status: 0,
          ...latenessOf(group, all),
        }))
        .filter(({ timeoutSoonCount, timeoutCount }) => timeoutSoonCount + timeoutCount > 0)
      return answer(context, pageOf(reminders, context.req.query()))
    })
    .post('/appapi/serviceLog/details/:id', (context) => {
      const workOrder = workOrderWith(context.req.param('id'))
      return workOrder ? answer(context, { ...workOrder, statusStr: statusStr(workOrder) }) : refuse(context, '工单不存在')
    })
    .post('/appapi/serviceLog/sendMail', async (context) => {
      const { id, email } = await bodyOf(context)
      if (!workOrderWith(id)?.fileList.length) return refuse(context, '工单没有可发送的文件')
      return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email) ? answer(context) : refuse(context, '邮箱格式不正确')
    })
}
