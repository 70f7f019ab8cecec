import { pushNamed } from '../../../core/pages/navigator'
import { showErrorToast } from '../../../core/pages/toast'
import { domains } from '../../../core/requests/domains'

/** Opens a customer's web page. Resolves to true when it closes, or to false if its address is unknown. */
export async function openCustomerDetails(id: number | bigint | null): Promise<boolean> {
  const address = domains.h5Domain?.domainUrl
  if (!address) return showErrorToast('链接有误')
  await pushNamed('/webView', { args: { url: `${address}/agent/client_details/${id}`, title: '用户详情' } })
  return true
}
