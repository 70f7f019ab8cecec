import { domains } from '../../../core/domains'
import { pushNamed } from '../../../core/navigator'
import { refuse } from '../../../core/toast'

/** Shows a customer on the platform's web page, and answers once the user is back; false where there was nothing to open. */
export async function openCustomerDetails(id: number | bigint | null): Promise<boolean> {
  const address = domains.h5Domain?.domainUrl
  if (!address) return refuse('链接有误')
  await pushNamed('/webView', { args: { url: `${address}/agent/client_details/${id}`, title: '用户详情' } })
  return true
}
