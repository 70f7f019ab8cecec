import { type Context, Hono } from 'hono'
import { answer, bodyOf, refuse, userOf } from '../shared/answers'
import { addressRow } from './rows'
import type { Address, Shop } from './Shop'

function faultIn({ name, tel, areaCode, addressDetail }: Partial<Address>): string | null {
  if (!name?.trim()) return '请填写收货人姓名'
  if (!/^1\d{10}$/.test(tel ?? '')) return '手机号格式不正确'
  if (!areaCode) return '请选择区域'
  return addressDetail?.trim() ? null : '请填写详细地址'
}

/** Where parcels go. One address at most is the first choice. */
export function addressPaths(shop: Shop) {
  const accountIn = (context: Context) => shop.accountOf(userOf(shop.world, context))
  const addressIn = (context: Context) => accountIn(context).addresses.find(({ id }) => String(id) === context.req.param('id'))

  return new Hono()
    .get('/appapi/mallUser/address/queryByUser', (context) => answer(context, accountIn(context).addresses.map(addressRow)))
    .post('/appapi/mallUser/address/save', async (context) => {
      const { id, name, tel, province, city, district, areaCode, addressDetail, isDefault } = await bodyOf(context)
      const values = { name, tel, province, city, district, areaCode, addressDetail, isDefault: isDefault === true }
      const fault = faultIn(values)
      if (fault) return refuse(context, fault)
      const account = accountIn(context)
      const known = account.addresses.find((one) => one.id === id)
      if (id != null && !known) return refuse(context, '地址不存在')
      if (values.isDefault) for (const one of account.addresses) one.isDefault = false
      if (known) Object.assign(known, values)
      else account.addresses.unshift({ id: shop.nextId(), ...values })
      return answer(context)
    })
    .get('/appapi/mallUser/address/:id', (context) => {
      const address = addressIn(context)
      const idUser = userOf(shop.world, context).userId
      return address ? answer(context, { ...address, idUser, isDelete: false }) : refuse(context, '地址不存在')
    })
    .delete('/appapi/mallUser/address/:id', (context) => {
      const address = addressIn(context)
      if (!address) return refuse(context, '地址不存在')
      const account = accountIn(context)
      account.addresses = account.addresses.filter((one) => one !== address)
      return answer(context)
    })
}
