import { type BaseController, quietly } from '../../../core/BaseController'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { queryScopes } from './queryScopes'

type Known = Partial<Pick<CustomerEntity, 'id' | 'mobile' | 'userIssue'>>

/** Whether the back end lists a customer with this name and these data among the user's own. */
export async function hasCustomer(controller: BaseController<any>, name: string | null, known: Known): Promise<boolean> {
  const params = { name, queryScope: queryScopes.只看我的, pageNum: 1, pageSize: 100 }
  const { result } = await controller.readByPost(FoundCustomers, '/appapi/agentClient/list', { params, ...quietly })
  const facts = Object.keys(known) as (keyof Known)[]
  return result?.records.some((one) => facts.every((fact) => one[fact] === known[fact])) ?? false
}
