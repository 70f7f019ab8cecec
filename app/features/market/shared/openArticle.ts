import { pushNamed } from '../../../core/pages/navigator'
import { showTextToast } from '../../../core/pages/toast'

/** Opens a page of the company's web site, or says that its address is missing. */
export function openArticle(url: string, title?: string) {
  if (url) void pushNamed('/webView', { args: { url, title, color: true } })
  else showTextToast('链接有误')
}
