import { levelNames } from '../customers/options'
import type { User } from '../people'
import { stages, type Visit } from './Visit'

export const canAssignVisits = ({ roles }: User) => roles.includes('admin')
export const isVisitVisibleTo = (user: User, { requester, manager }: Visit) =>
  requester === user || manager === user || canAssignVisits(user)

const toFlag = (isAllowed: boolean) => (isAllowed ? '0' : '1')

function createCommonFields({ customer, requester, manager, stage, city, intentionLevel, ...visit }: Visit) {
  return {
    id: visit.id,
    suId: Number(requester.userId),
    agentNickname: requester.nickname,
    scId: customer.id,
    clientName: customer.name,
    userType: customer.userType,
    outboundSuid: manager && Number(manager.userId),
    outboundNickname: manager?.nickname ?? null,
    followPer: visit.followPer,
    status: stages[stage].statusAs,
    startTime: visit.startTime,
    createTime: visit.createTime,
    intentionLevel,
    intentionLevelStr: levelNames[intentionLevel],
    bidPeice: visit.bidPeice,
    cityName: city,
    address: visit.address,
    isSignUser: toFlag(stage === 'signed'),
  }
}

/** A visit in a list, with what the user may do. */
export const rowFor = (user: User, visit: Visit) => ({
  ...createCommonFields(visit),
  ...stages[visit.stage],
  agentMobile: visit.requester.mobile,
  clientMobile: visit.customer.mobile,
  outboundMobile: visit.manager?.mobile ?? null,
  userIssue: visit.userIssue,
  remark: visit.opinion,
  allowDistBtn: toFlag(canAssignVisits(user)),
  allowFinishBtn: toFlag(visit.manager === user || canAssignVisits(user)),
  allowSignBtn: toFlag(visit.manager === user),
})

/**
 * A visit with its files. `remark` is the customer's request, but in the rows of a list it says why the visit was rejected or how
 * it ended.
 */
export const detailsOf = (visit: Visit) => ({
  ...createCommonFields(visit),
  remark: visit.userIssue,
  rejectRemark: visit.opinion,
  datums: visit.files.map((file, index) => ({ id: index + 1, ...file })),
})
