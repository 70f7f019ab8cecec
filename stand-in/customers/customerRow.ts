/*
 * Converts a customer to the field names and string flags of the app, seen from the given user.
 */
import type { Customer, User } from '../people'
import type { World } from '../World'
import { levelNames } from './options'

/** A customer as returned in lists and details. */
export function customerRow({ people }: World, customer: Customer, user: User) {
  // The fields renamed to underscores stay out of the row. All others not listed here pass through
  // in facts, so a new customer field appears in responses unless it is excluded here.
  const { id, name, mobile, company, province, city, ownerId, memberships: _, imUserId: __, avatar: ___, ...facts } = customer
  return {
    ...facts,
    id,
    name,
    mobile,
    companyName: company,
    provinceName: province,
    cityName: city,
    intentionLevelStr: levelNames[facts.intentionLevel],
    nickName: people.userWith(ownerId)?.nickname ?? null,
    suId: Number(ownerId) || null,
    isOwn: ownerId === user.userId ? '1' : '0',
    allowStartOutbound: facts.status === '1' ? '1' : '0',
  }
}
