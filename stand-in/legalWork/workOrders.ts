import dayjs from 'dayjs'
import { type Context, Hono } from 'hono'
import { groupPicture } from '../chat/seed/accounts'
import type { Group } from '../people'
import { mayReadGroup, readableGroupRule } from '../shared/groupAccess'
import { requireById } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, requestedPageOf, respond, userOf } from '../shared/responses'
import { fileAddress } from '../storage'
import type { Area } from '../World'
import { createExampleWorkOrders, hasWorkOrders, type WorkOrder, workOrderNameOf } from './exampleWorkOrders'

const soonMs = 12 * 3_600_000

const statusTextOf = ({ status }: WorkOrder) => (status === '1' ? '制作中' : '已交付')

/** Counts a group's work orders that are overdue, and those due within 12 hours. */
function latenessOf(group: Group, allWorkOrders: WorkOrder[]) {
  const remainingMs = allWorkOrders
    .filter(({ groupId, status }) => groupId === group.groupId && status === '1')
    .map(({ predictFinishTime }) => dayjs(predictFinishTime).diff())
  return {
    timeoutSoonCount: remainingMs.filter((ms) => ms > 0 && ms < soonMs).length,
    timeoutCount: remainingMs.filter((ms) => ms <= 0).length,
  }
}

/** Work orders of the groups, and reminders of those that are due. */
export const workOrders: Area = (world) => {
  const allWorkOrders = createExampleWorkOrders(world.people).map((workOrder) => ({
    ...workOrder,
    fileList: workOrder.fileList.map(({ resources, ...file }) => ({ ...file, resources: fileAddress(world, resources) })),
  }))
  const workOrderWith = (context: Context, id: unknown) =>
    requireById(allWorkOrders, id, '工单不存在', (workOrder) => mayReadGroup(world, context, workOrder))

  return new Hono()
    .post('/appapi/serviceLog/list', async (context) => {
      const query = await bodyOf(context, { groupId: readableGroupRule(world, context) })
      const foundWorkOrders = allWorkOrders.filter(
        (workOrder) =>
          workOrder.groupId === query.groupId &&
          (query.status == null || workOrder.status === String(query.status)) &&
          workOrderNameOf(workOrder).includes(query.searchKey ?? ''),
      )
      return respond(
        context,
        pageWithCounts(foundWorkOrders, query, (workOrder) => {
          const { fileList: _, groupId: __, finishTime: ___, ...row } = workOrder
          return { ...row, fileName: workOrderNameOf(workOrder) || null, statusStr: statusTextOf(workOrder) }
        }),
      )
    })
    .get('/appapi/serviceLog/serviceMindLogList', (context) => {
      const { imUserId } = userOf(world, context)
      const reminders = world.people.groups
        .filter((group) => group.memberIds.includes(imUserId) && hasWorkOrders(world.people, group))
        .map((group) => ({
          id: Number(group.groupId.slice(1)),
          gid: Number(group.groupId.slice(1)),
          groupId: group.groupId,
          groupName: group.name,
          avatar: groupPicture(group.name, group.kind),
          isExpired: false,
          status: 0,
          ...latenessOf(group, allWorkOrders),
        }))
        .filter(({ timeoutSoonCount, timeoutCount }) => timeoutSoonCount + timeoutCount > 0)
      return respond(context, requestedPageOf(reminders, context.req.query()))
    })
    .post('/appapi/serviceLog/details/:id', (context) => {
      const workOrder = workOrderWith(context, context.req.param('id'))
      return respond(context, { ...workOrder, statusStr: statusTextOf(workOrder) })
    })
    .post('/appapi/serviceLog/sendMail', async (context) => {
      const { id } = await bodyOf(context, { email: ['邮箱格式不正确', /^[^\s@]+@[^\s@]+\.[^\s@]+$/] })
      return workOrderWith(context, id).fileList.length ? respond(context) : refuse(context, '工单没有可发送的文件')
    })
}
