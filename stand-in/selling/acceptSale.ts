/*
 * Carries an accepted sale through everything that depends on it: the customer's memberships,
 * status and owner, their open visits, the service group and a push message to the submitter. The
 * upgrade is checked before anything changes, so a rejected sale leaves all but its own record
 * untouched.
 */
import dayjs from 'dayjs'
import { groupPicture } from '../chat/seed/accounts'
import { welcomeText } from '../chat/seed/dialogues'
import { type Customer, isInUse, isServiceGroup, membershipFrom, serviceGroupFor } from '../people'
import { formatTime } from '../shared/times'
import { isOpen } from '../visits/Visit'
import type { World } from '../World'
import { packageWith } from './packages'
import type { SubmittedSale } from './SubmittedSales'

/**
 * Accepts a sale after its review, and creates the membership. Rejects the sale if another one has upgraded the same membership
 * meanwhile.
 */
export function acceptSale(world: World, sale: SubmittedSale, form: Record<string, any>) {
  const { account, submittedBy } = sale
  const { customer, userType: holder } = account
  // The form must name a package that exists in `packages`.
  const boughtPackage = packageWith(form.vid)!
  const sellerId = String(form.agentId)
  // `form.vipType` is the type being upgraded, as text, and is empty for a new membership. An
  // upgrade accepted earlier has set `endDate` to yesterday, and the search relies on `isInUse` to
  // leave such a membership out.
  const upgradedMembership = customer.memberships.find(
    (membership) => membership.holder === holder && isInUse(membership) && String(membership.vipType) === form.vipType,
  )
  if (form.vipType && !upgradedMembership)
    return void Object.assign(sale, { status: '2', auditTime: formatTime(), remark: '该会员已升级，请勿重复提单' })
  Object.assign(sale, { status: '3', auditTime: formatTime() })

  // The old membership ends yesterday, so it does not run alongside the new one.
  if (upgradedMembership) upgradedMembership.endDate = dayjs().subtract(1, 'day').format('YYYY-MM-DD')
  customer.memberships.push(
    membershipFrom(boughtPackage, {
      holder,
      sellerId,
      amount: Number(form.practicalMoney),
      fee: form.vipType ? Number(form.billLadingMoney) : form.ladingPaymentType ? 0 : undefined,
      freeDays: form.needGiveDays ? Number(boughtPackage.giveVipDays) : 0,
    }),
  )
  customer.status = '3'
  // An existing owner keeps the customer, even if somebody else made the sale.
  customer.ownerId ??= sellerId
  for (const visit of world.visits) if (visit.customer === customer && isOpen(visit)) visit.stage = 'signed'
  openServiceGroup(world, customer)
  world.pushes.send(submittedBy, { title: '提单已通过审核', content: `${account.nickname}的会员已生效`, payload: { type: 'notice' } })
}

/** Creates the customer's service group, or reactivates an expired one. */
function openServiceGroup({ people, chat }: World, customer: Customer) {
  const existingGroup = people.groups.find((candidate) => isServiceGroup(candidate) && candidate.customerId === customer.id)
  // Customers with an active group get no second welcome.
  if (existingGroup?.kind === 'service') return
  const group = existingGroup ?? serviceGroupFor(people.team, customer, `g${customer.id}`)
  const { groupId: groupID, name: groupName, memberIds: memberIDs } = group
  const senderID = memberIDs[0]!
  const faceUrl = groupPicture(groupName, 'service')
  group.kind = 'service'
  if (existingGroup) chat.changeGroup(groupID, senderID, { faceUrl })
  else {
    // Stored so that the customer's next sale finds this group.
    people.groups.push(group)
    chat.createGroup({ groupID, groupName, faceUrl, memberIDs, groupType: 'Public' })
  }
  chat.postText({ from: senderID, groupID }, welcomeText)
}
