import { domains } from '../../core/requests/domains'
import { WechatTools } from '../../services/WechatTools'
import { showShareSheet } from '../../ui/sheets/showShareSheet'

const title = '法律问题，问Quillory'
const description = '法律咨询、合同审核、合同定制、案件咨询，平台服务有保障'

/** Shares a link to download the app. */
export function showAppShareSheet() {
  const url = `${domains.h5Domain?.domainUrl}/invite_download`
  showShareSheet((scene) => WechatTools.wechatShareLink(scene === 'chat' ? 'session' : 'timeLine', url, title, { description }))
}
