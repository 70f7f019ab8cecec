import { Hono } from 'hono'
import type { Customer } from '../people'
import { answer, bodyOf, pageWithCounts, refuse, userOf } from '../shared/answers'
import { areaTree } from '../shared/areaTree'
import { timeText } from '../shared/times'
import type { Area } from '../World'
import { managersAmong, stages, type Visit } from './Visit'
import { detailsOf, handsOut, isSeenBy, rowFor } from './views'

/** Visits to customers: asked for by a salesperson, handed out, and made. */
export const visits: Area = (world) => {
  const { people, visits: all } = world
  const visitWith = (id: unknown) => all.find((visit) => String(visit.id) === String(id))
  const moveOn = (visit: Visit, changes: Partial<Visit>) => {
    all.splice(all.indexOf(visit), 1)
    all.unshift(Object.assign(visit, changes))
  }

  return new Hono()
    .post('/appapi/outboundApply/list', async (context) => {
      const user = userOf(world, context)
      const query = await bodyOf(context)
      const found = all.filter((visit) => isSeenBy(user, visit) && matches(visit, query))
      return answer(
        context,
        pageWithCounts(found, query, (visit) => rowFor(user, visit)),
      )
    })
    .get('/appapi/outboundApply/details', (context) => {
      const visit = visitWith(context.req.query('id'))
      return visit ? answer(context, detailsOf(visit)) : refuse(context, '外访申请不存在')
    })
    .get('/appapi/outboundApply/outboundList', (context) =>
      answer(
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
      const form = await bodyOf(context)
      const customer = people.customers.find(({ id }) => String(id) === form.scId)
      if (!customer) return refuse(context, '请选择外访客户')
      if (['startTime', 'intentionLevel', 'bidPeice', 'cityCode', 'address', 'remark'].some((field) => !form[field]))
        return refuse(context, '请填写完整的外访信息')
      if (all.some((visit) => visit.customer === customer && isOpen(visit))) return refuse(context, '该客户已有进行中的外访')
      const cities = areaTree.flatMap(({ children }) => children)
      all.unshift({
        id: 8001 + all.length,
        customer,
        asker: userOf(world, context),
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
        createTime: timeText(),
      })
      if (customer.status === '1') customer.status = '2'
      return answer(context, null, { msg: '提交成功' })
    })
    .post('/appapi/outboundApply/updateStatus', async (context) => {
      const { id, status, outboundSuid, followPer, remark } = await bodyOf(context)
      const visit = visitWith(id)
      const user = userOf(world, context)
      if (visit?.stage !== 'waiting') return refuse(context, '该申请已处理，请刷新后查看')
      if (status === 1) {
        if (!isSeenBy(user, visit)) return refuse(context, '您没有权限')
        moveOn(visit, { stage: 'rejected', opinion: remark })
        giveBack(visit.customer)
        return answer(context, null, { msg: '已驳回' })
      }
      const manager = managersAmong(people).find(({ userId }) => userId === String(outboundSuid))
      if (!handsOut(user)) return refuse(context, '您没有权限')
      if (!manager) return refuse(context, '请选择外访经理')
      moveOn(visit, { stage: 'visiting', manager, followPer })
      return answer(context, null, { msg: '分配成功' })
    })
    .post('/appapi/outboundApply/updateFinish', async (context) => {
      const { id, status, remark = '' } = await bodyOf(context)
      const visit = visitWith(id)
      const user = userOf(world, context)
      if (visit?.stage !== 'visiting') return refuse(context, '该外访已结束，请刷新后查看')
      if (visit.manager !== user && !handsOut(user)) return refuse(context, '您没有权限')
      moveOn(visit, { stage: status === 3 ? 'signed' : 'ended', opinion: remark })
      if (status === 3) makeDeal(visit.customer)
      else giveBack(visit.customer)
      return answer(context)
    })
}

const isOpen = ({ stage }: Visit) => stage === 'waiting' || stage === 'visiting'

function matches({ stage, startTime }: Visit, { statusAs, beginTime, endTime }: Record<string, any>) {
  const day = startTime.slice(0, 10)
  return statusAs.split(',').includes(stages[stage].statusAs) && (!beginTime || day >= beginTime) && (!endTime || day <= endTime)
}

/** A customer who has not signed is an intended one again. */
function giveBack(customer: Customer) {
  if (customer.status === '2') customer.status = '1'
}

function makeDeal(customer: Customer) {
  customer.status = '3'
  customer.memberships.push({
    businessDivisionType: 1,
    productLineType: customer.userType === '个人' ? 1 : 2,
    vipType: 2,
    createTime: timeText(),
    startDate: null,
    endDate: null,
    isContractConfirm: 0,
    holder: '1',
  })
}
