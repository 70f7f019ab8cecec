/*
 * Handles a visit from request to result. A new visit waits until it is either rejected or given a
 * manager, and a visit under way finishes as signed or ended. The routes share the world's list of
 * visits, where new and changed ones go to the front, and find single visits through a check of
 * what the user may see. Creating or closing a visit also moves the customer's status between "1"
 * and "2".
 */
import { Hono } from 'hono'
import { requireCustomer } from '../customers/intended'
import { levelRule } from '../customers/options'
import type { Customer, User } from '../people'
import { areaTree, cityCodes } from '../shared/areaTree'
import { dayRule, isYuan, requireById } from '../shared/refusals'
import { bodyOf, pageWithCounts, refuse, respond, userOf } from '../shared/responses'
import { formatTime } from '../shared/times'
import type { Area } from '../World'
import { isOpen, managersAmong, stages, type Visit } from './Visit'
import { canAssignVisits, detailsOf, isVisitVisibleTo, rowFor } from './views'

/** Visits to customers, which are requested, assigned and completed. */
export const visits: Area = (world) => {
  const { people, visits: allVisits } = world
  // A visit the user may not see is treated like one that doesn't exist, with the same message.
  const visitFor = (user: User, id: unknown) => requireById(allVisits, id, '外访申请不存在', (visit) => isVisitVisibleTo(user, visit))
  const update = (visit: Visit, changes: Partial<Visit>) => {
    // Moves the visit to the front, so that lists show the latest change first. The object itself
    // is changed in place, so references to it stay valid.
    allVisits.splice(allVisits.indexOf(visit), 1)
    allVisits.unshift(Object.assign(visit, changes))
  }

  return new Hono()
    .post('/appapi/outboundApply/list', async (context) => {
      const user = userOf(world, context)
      const query = await bodyOf(context, { statusAs: '请选择外访状态' })
      const foundVisits = allVisits.filter((visit) => isVisitVisibleTo(user, visit) && matches(visit, query))
      return respond(
        context,
        pageWithCounts(foundVisits, query, (visit) => rowFor(user, visit)),
      )
    })
    .get('/appapi/outboundApply/details', (context) =>
      respond(context, detailsOf(visitFor(userOf(world, context), context.req.query('id')))),
    )
    .get('/appapi/outboundApply/outboundList', (context) =>
      respond(
        context,
        managersAmong(people).map(({ userId, nickname, mobile }) => ({
          userId: Number(userId),
          nickName: nickname,
          name: nickname,
          phonenumber: mobile,
        })),
      ),
    )
    .post('/appapi/outboundApply/add', async (context) => {
      const form = await bodyOf(context, {
        startTime: dayRule,
        intentionLevel: levelRule,
        bidPeice: ['请输入正确的金额', isYuan],
        cityCode: ['请选择外访城市', cityCodes],
        address: '请输入详细地址',
        remark: ['请输入客户诉求', /./s],
        files: ['附件格式有误', Array.isArray],
      })
      const customer = requireCustomer(world, userOf(world, context), form.scId)
      // Allows one open visit per customer at a time. Rejected, ended and signed visits don't
      // count, so a new request can follow them.
      if (allVisits.some((visit) => visit.customer === customer && isOpen(visit))) return refuse(context, '该客户已有进行中的外访')
      const cities = areaTree.flatMap(({ children }) => children)
      // The id follows from the length: with 12 visits the next is 8013. Ids stay unique only as
      // long as the list never shrinks, which holds for `update` because it puts back what it
      // takes out.
      allVisits.unshift({
        id: 8001 + allVisits.length,
        customer,
        requester: userOf(world, context),
        manager: null,
        followPer: '',
        stage: 'waiting',
        startTime: form.startTime,
        city: cities.find(({ areaCode }) => areaCode === form.cityCode)?.areaName ?? '',
        address: form.address,
        bidPeice: Number(form.bidPeice),
        intentionLevel: form.intentionLevel,
        userIssue: form.remark,
        opinion: '',
        files: form.files,
        createTime: formatTime(),
      })
      // Only status "1" changes, so a customer with a deal, status "3", keeps it despite a new
      // visit.
      if (customer.status === '1') customer.status = '2'
      return respond(context, null, { msg: '提交成功' })
    })
    .post('/appapi/outboundApply/updateStatus', async (context) => {
      const { id, status, outboundSuid, followPer, remark } = await bodyOf(context)
      const user = userOf(world, context)
      const visit = visitFor(user, id)
      // A visit can be rejected or assigned once. A second attempt from an outdated screen ends
      // here instead of overwriting the first decision.
      if (visit.stage !== 'waiting') return refuse(context, '该申请已处理，请刷新后查看')
      if (status === 1) {
        update(visit, { stage: 'rejected', opinion: remark })
        resetStatus(visit.customer)
        return respond(context, null, { msg: '已驳回' })
      }
      // The list of managers sends ids as numbers, but users hold them as text, hence the
      // conversion. Searching only among managers rules out other users' ids.
      const manager = managersAmong(people).find(({ userId }) => userId === String(outboundSuid))
      if (!canAssignVisits(user)) return refuse(context, '您没有权限')
      if (!manager) return refuse(context, '请选择外访经理')
      update(visit, { stage: 'visiting', manager, followPer })
      return respond(context, null, { msg: '分配成功' })
    })
    .post('/appapi/outboundApply/updateFinish', async (context) => {
      const { id, status, remark = '' } = await bodyOf(context)
      const user = userOf(world, context)
      const visit = visitFor(user, id)
      if (visit.stage !== 'visiting') return refuse(context, '该外访已结束，请刷新后查看')
      if (visit.manager !== user && !canAssignVisits(user)) return refuse(context, '您没有权限')
      // Only the number 3 means signed; any other status ends the visit without a deal. Lists show
      // both stages under status "3", with different labels.
      update(visit, { stage: status === 3 ? 'signed' : 'ended', opinion: remark })
      resetStatus(visit.customer)
      return respond(context)
    })
}

function matches({ stage, startTime }: Visit, { statusAs, beginTime, endTime }: Record<string, any>) {
  // Cuts "2024-05-03 10:00:00" to "2024-05-03", so days in this form compare correctly as text and
  // both limits are inclusive. `statusAs` may name several states: "0,2" finds waiting and
  // visiting visits.
  const day = startTime.slice(0, 10)
  return statusAs.split(',').includes(stages[stage].statusAs) && (!beginTime || day >= beginTime) && (!endTime || day <= endTime)
}

/** The visit is over, so the customer counts as "intended" again until a sale is accepted. */
function resetStatus(customer: Customer) {
  // Leaves any other status alone, so a customer who already has a deal isn't set back.
  if (customer.status === '2') customer.status = '1'
}
