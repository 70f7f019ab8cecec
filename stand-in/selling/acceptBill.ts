import dayjs from 'dayjs'
import { groupPicture } from '../chat/seed/accounts'
import { welcome } from '../chat/seed/dialogues'
import { type Customer, isInService, isInUse, membershipFrom, serviceGroupFor } from '../people'
import { timeText } from '../shared/times'
import { isOpen } from '../visits/Visit'
import type { World } from '../World'
import type { Bill } from './Bills'
import { packageWith } from './packages'

/**
 * The bill has passed its review, and the customer has what they bought: a sale enters here alone. Where another bill has upgraded
 * the same membership meanwhile, it is rejected.
 */
export function acceptBill(world: World, bill: Bill, form: Record<string, any>) {
  const { account, submittedBy } = bill
  const { customer, userType: holder } = account
  const bought = packageWith(form.vid)!
  const sellerId = String(form.agentId)
  const upgraded = customer.memberships.find((held) => held.holder === holder && isInUse(held) && String(held.vipType) === form.vipType)
  if (form.vipType && !upgraded)
    return void Object.assign(bill, { status: '2', auditTime: timeText(), remark: '该会员已升级，请勿重复提单' })
  Object.assign(bill, { status: '3', auditTime: timeText() })

  if (upgraded) upgraded.endDate = dayjs().subtract(1, 'day').format('YYYY-MM-DD')
  customer.memberships.push(
    membershipFrom(bought, {
      holder,
      sellerId,
      amount: Number(form.practicalMoney),
      fee: form.vipType ? Number(form.billLadingMoney) : form.ladingPaymentType ? 0 : undefined,
      freeDays: form.needGiveDays ? Number(bought.giveVipDays) : 0,
    }),
  )
  customer.status = '3'
  customer.ownerId ??= sellerId
  for (const visit of world.visits) if (visit.customer === customer && isOpen(visit)) visit.stage = 'signed'
  serve(world, customer)
  world.pushes.send(submittedBy, { title: '提单已通过审核', content: `${account.nickname}的会员已生效`, payload: { type: 'notice' } })
}

/** In a group of their own, which is founded for a first membership and opened again after a pause. */
function serve({ people, chat }: World, customer: Customer) {
  const known = people.groups.find((group) => isInService(group) && group.customerId === customer.id)
  if (known?.kind === 'service') return
  const group = known ?? serviceGroupFor(people.team, customer, `g${customer.id}`)
  const { groupId: groupID, name: groupName, memberIds: memberIDs } = group
  const from = memberIDs[0]!
  const faceUrl = groupPicture(groupName, 'service')
  group.kind = 'service'
  if (known) chat.changeGroup(groupID, from, { faceUrl })
  else {
    people.groups.push(group)
    chat.createGroup({ groupID, groupName, faceUrl, memberIDs, groupType: 'Public' })
  }
  chat.postText({ from, groupID }, welcome)
}
