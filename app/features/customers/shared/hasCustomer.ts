import { type BaseController, quietly } from '../../../core/BaseController'
import { type CustomerEntity, FoundCustomers } from '../../../records/customers'
import { queryScopes } from './queryScopes'

type ExpectedData = Partial<Pick<CustomerEntity, 'id' | 'mobile' | 'userIssue'>>

/** Whether the back end lists a customer with this name and these data among the user's own. */
export async function hasCustomer(controller: BaseController<any>, name: string | null, expectedData: ExpectedData): Promise<boolean> {
  const params = { name, queryScope: queryScopes.只看我的, pageNum: 1, pageSize: 100 }
  const { result } = await controller.readByPost(FoundCustomers, '/appapi/agentClient/list', { params, ...quietly })
  const keys = Object.keys(expectedData) as (keyof ExpectedData)[]
  return result?.records.some((customer) => keys.every((key) => customer[key] === expectedData[key])) ?? false
}
