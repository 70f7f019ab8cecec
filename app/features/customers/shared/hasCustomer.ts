import { type BaseController, quietly } from '../../../core/BaseController'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { queryScopes } from './queryScopes'

type Known = Partial<Pick<CustomerEntity, 'id' | 'mobile'>>

/** Whether a customer of this name and id or number is one of the user's own by now, as far as the back end says. */
export async function hasCustomer(controller: BaseController<any>, name: string | null, { id, mobile }: Known): Promise<boolean> {
  const params = { name, queryScope: queryScopes.只看我的, pageNum: 1, pageSize: 100 }
  const { result } = await controller.postRequest(FoundCustomers, '/appapi/agentClient/list', { params, ...quietly })
  return result?.records.some((one) => one.id === (id ?? one.id) && one.mobile === (mobile ?? one.mobile)) ?? false
}
