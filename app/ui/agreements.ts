import { pushNamed } from '../core/pages/navigator'
import { domains } from '../core/requests/domains'

interface AgreementOptions {
  /** Makes the area behind the status bar light instead of blue. */
  color?: true
}

export const userAgreement = '《Quillory用户协议》'

export function openUserAgreement({ color }: AgreementOptions = {}) {
  void pushNamed('/webView', { args: { url: domains.userAgreementUrl, title: '用户协议', color } })
}

export function openPrivacyPolicy({ color }: AgreementOptions = {}) {
  void pushNamed('/webView', { args: { url: domains.privacyPolicyUrl, title: '隐私政策', color } })
}
