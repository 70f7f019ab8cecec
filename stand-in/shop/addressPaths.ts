/*
 * Lists, saves, reads and deletes the delivery addresses in a user's shop account. The account
 * comes from the request's user, so an id is looked up among that user's addresses only. Saving
 * creates an address if the form has no id and changes the existing one otherwise.
 */
import { type Context, Hono } from 'hono'
import { mobileRule, type Rule, requireById } from '../shared/refusals'
import { bodyOf, respond, userOf } from '../shared/responses'
import { addressRow } from './rows'
import type { Shop } from './Shop'

export const addressRules: Record<string, Rule> = { areaCode: ['请选择区域', /^\d{6}$/], addressDetail: '请填写详细地址' }

/** Delivery addresses. At most one is the default. */
export function addressPaths(shop: Shop) {
  const accountIn = (context: Context) => shop.accountOf(userOf(shop.world, context))
  const addressWith = (context: Context, wantedId: unknown) => requireById(accountIn(context).addresses, wantedId, '地址不存在')

  return new Hono()
    .get('/appapi/mallUser/address/queryByUser', (context) => respond(context, accountIn(context).addresses.map(addressRow)))
    .post('/appapi/mallUser/address/save', async (context) => {
      const form = await bodyOf(context, { name: '请填写收货人姓名', tel: mobileRule, ...addressRules })
      // Fields are picked by name, so nothing else from the form ends up in the stored address.
      const { id, name, tel, province, city, district, areaCode, addressDetail } = form
      const values = { name, tel, province, city, district, areaCode, addressDetail, isDefault: form.isDefault === true }
      const account = accountIn(context)
      // Looked up before the old default is cleared, so that a refused id leaves the addresses as
      // they were.
      const existing = id == null ? undefined : addressWith(context, id)
      // Clearing all of them first keeps the default unique, also when the edited address was the
      // default already.
      if (values.isDefault) for (const address of account.addresses) address.isDefault = false
      if (existing) Object.assign(existing, values)
      else account.addresses.unshift({ id: shop.nextId(), ...values })
      return respond(context)
    })
    .get('/appapi/mallUser/address/:id', (context) => {
      const address = addressWith(context, context.req.param('id'))
      return respond(context, { ...address, idUser: userOf(shop.world, context).userId, isDelete: false })
    })
    .delete('/appapi/mallUser/address/:id', (context) => {
      const address = addressWith(context, context.req.param('id'))
      const account = accountIn(context)
      // If the default is deleted, no other address takes its place.
      account.addresses = account.addresses.filter((other) => other !== address)
      return respond(context)
    })
}
